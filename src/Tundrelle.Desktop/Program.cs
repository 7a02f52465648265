using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop;
using Tundrelle.Desktop.Bench;
using Tundrelle.Desktop.Outside;
using Tundrelle.Desktop.Window;
using Tundrelle.Game;

ParentConsole.Join();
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

if (options.Help || options.Version)
{
    Console.WriteLine(options.Help ? Options.Usage : $"Tundrelle {typeof(GameStart).Assembly.GetName().Version!.ToString(3)}");
    return 0;
}

if (options is { Bench: true, DataFolder: null })
    return StartBench.RunWithLargeProfile(args);

NativeHeap.KeepSmall();
try
{
    using var setup = new GameSetup(options);
    ErrorLog.Begin(setup.DataFolder);
    if (!Display.IsThere(options))
    {
        Console.Error.WriteLine(Display.Missing);
        return 1;
    }
    using var window = new GameWindow(options, setup);
    window.Run();
    setup.Finish();
    return window.HasFailed ? 1 : 0;
}
catch (NoSuitableGraphicsDeviceException)
{
    return Fail(Display.Unsuitable, 1);
}
catch (StartException fault)
{
    return Fail(fault.Message, 2);
}

int Fail(string message, int code)
{
    Console.Error.WriteLine(message);
    if (!options.IsUnattended)
        SystemDialog.Show(message);
    return code;
}
