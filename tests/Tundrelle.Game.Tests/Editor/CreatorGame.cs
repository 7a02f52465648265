using System.Text;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Editor;

/// <summary>The game at its menu, in the creator mode that the preference switches on.</summary>
internal sealed class CreatorGame
{
    public CreatorGame(string settings = "{}", IHttp? http = null)
    {
        World = new World(new WorldOptions { Content = TestContent.All, Http = http });
        KeyManager.Initialize(settings);
        World.Preferences.SetString("isWithCreator", "true");
        GameStart.Begin(World, new StartOptions());
        Assert.True(World.RunUntil(static () => MainScene.isGameLoaded, 15));
        Gui = new TestGui(World);
        Gui.Pass();
    }

    public World World { get; }

    public TestGui Gui { get; }

    public static string Top => StackManager.instance.PeekScreenName();

    public static string LevelOf(int moves) => (LevelDocument.OfSide(5) with { Limits = new() { Limit = moves } }).Write();

    /// <summary>Opens the tab and clicks one of its buttons.</summary>
    public void Open(string window)
    {
        Gui.Click("Creator >");
        Gui.Click(window);
    }

    public void PressPlay()
    {
        World.Input.ReportClick(World.View.ToPixel(World.FindComponent<MainScene>()!.btnPlay!.Position));
        Run(1);
    }

    /// <returns>The moves of the level, once it waits for the first one.</returns>
    public int AwaitLevel()
    {
        Run(7);
        Assert.Equal(("GamePlay", true), (Top, InputController.canInput));
        return GamePlay.instance!.Counters.moveCount;
    }

    public void Run(double seconds)
    {
        World.Run(seconds);
        Gui.Pass();
    }

    public void Put(string name, int moves) => World.Store.Write($"Level-{name}.xml", Encoding.UTF8.GetBytes(LevelOf(moves)));

    public string? FileOf(string name) => World.Store.Read($"Level-{name}.xml") is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
}
