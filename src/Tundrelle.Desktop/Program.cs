using Tundrelle.Desktop;
using Tundrelle.Desktop.Sound;
using Tundrelle.Desktop.Text;
using Tundrelle.Desktop.Window;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;

Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException fault)
{
    Console.Error.WriteLine($"{fault.Message}\n{Options.Usage}");
    return 2;
}

var startup = new Startup();
string data = options.DataFolder ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Tundrelle");
using var store = new DiskStore(data);
using var fonts = new FontSet(ContentRoot.File("fonts"));
using var window = new GameWindow(options, store, fonts, startup.Pages, Begin);
window.Run();
return 0;

World Begin(bool withGame)
{
    var world = new World(new WorldOptions
    {
        Seed = options.Seed ?? (ulong)DateTime.UtcNow.Ticks,
        Headless = false,
        Store = store,
        SoundOutput = new SoundOutput(),
        Content = startup.Content,
        TextMeasure = new TextMeasure(fonts),
    });
    if (withGame)
        GameStart.Begin(world, new StartOptions(options.Screen, options.Level, options.LevelFile, options.Language));
    return world;
}
