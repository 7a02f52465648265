using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Menu;

/// <summary>The game from its own start, a second after the launch, worked with the pointer.</summary>
internal sealed class StartedGame
{
    public StartedGame(
        IStore? store = null, string language = "en-US", int? unlock = null, string? settings = null, Func<DateTime>? clock = null, bool demo = false)
    {
        World = new World(new WorldOptions { Content = TestContent.All, Store = store, Language = language, Clock = clock });
        KeyManager.Initialize(settings ?? "{}");
        Constants.showHelp = false;
        GameStart.Begin(World, new StartOptions(Unlock: unlock, Demo: demo));
        World.Run(1);
    }

    public World World { get; }

    public static string Top => StackManager.instance.PeekScreenName();

    /// <summary>Closes an advert, consents if the game asks, and waits for the menu.</summary>
    public StartedGame ToMenu()
    {
        if (World.Find("btn-ad-continue") is not null)
        {
            Click("btn-ad-continue");
            World.Run(2);
        }
        if (World.Find("btn-accept") is not null)
            Click("btn-accept");
        Assert.True(World.RunUntil(() => World.FindComponent<MainScene>()!.IsIdle, 5), "the menu never took a click");
        World.Run(0.5);
        return this;
    }

    public SceneObject Open(string window)
    {
        var opened = StackManager.instance.SpawnUIScreen(window)!;
        World.Run(1);
        return opened;
    }

    /// <summary>Clicks a button of the top window, or of the menu before consent, and waits until the game takes input again.</summary>
    public void Click(string name)
    {
        var button = (StackManager.instance.PeekScreen() ?? World.Root).FindBelow(name, alsoInactive: false);
        Assert.NotNull(button);
        var pixel = World.View.ToPixel(button.Position);
        Assert.Same(button.Get<Button>(), World.Pointer.ObjectAt(pixel)?.GetAbove<Button>());
        World.Input.ReportClick(pixel);
        Settle();
    }

    public void PressBack()
    {
        World.Input.Report(Key.Escape);
        Settle();
    }

    private void Settle()
    {
        World.Run(1.3);
        World.RunUntil(static () => InputController.canInput, 15);
        Assert.Equal(0, World.Log.ErrorCount);
    }
}
