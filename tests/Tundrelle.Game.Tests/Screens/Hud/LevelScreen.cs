using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Reviews;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Hud;

/// <summary>The game as a player starts it, played through its windows: on the fixed levels and without lessons, adverts or review gifts.</summary>
internal sealed class LevelScreen
{
    /// <param name="addFeature">Subscribes before the game starts, as a feature does.</param>
    public LevelScreen(IStore? store = null, int? level = null, Action? addFeature = null, bool isSeen = false, string? levelFile = null, Func<DateTime>? clock = null,
        ISoundOutput? soundOutput = null)
    {
        World = new World(new WorldOptions
        {
            Content = TestContent.All,
            Store = store,
            Seed = 7,
            Headless = !isSeen,
            Clock = clock,
            Http = new RecordingHttp(),
            SoundOutput = soundOutput,
        });
        Constants.showHelp = false;
        Tests.Ads.Videos.Withhold();
        World.Preferences.SetInt(InGameReviewRewards.FirstClaimKey, 1);
        World.Preferences.SetInt(InGameReviewRewards.SecondClaimKey, 1);
        addFeature?.Invoke();
        GameStart.Begin(World, new StartOptions(Level: level, LevelFile: levelFile, SkipMenu: true));
        WaitForBoard();
    }

    public World World { get; }

    public static GamePlay Board => GamePlay.instance!;

    public static GamePlayUI Hud => GamePlayUI.instance;

    public static string Top => StackManager.instance.PeekScreenName();

    public void WaitForBoard() => Assert.True(World.RunUntil(
        static () => GameProcess.instance?.introDone == true && InputController.canInput && !Hud.isGamePaused, 30), "the board never opened");

    public void WaitFor(string window) => Assert.True(World.RunUntil(() => Top == window, 120), $"{window} never opened, but {Top} did");

    /// <summary>To be added as a feature: the levels also ask for orange candies, so that the "+1" power has something to do.</summary>
    public static void OrderCandies() => LevelEvents.Current.Started += static board => board.Rules.orderNo.Add(1);

    /// <summary>Meets all goals, as the last candy of a move does.</summary>
    public static void Win()
    {
        Array.Clear(Board.Rules.objectives);
        Board.Outcome.ShouldUpdateScore = true;
        Board.Start(Board.afterMove(countMove: true, affected: true));
    }

    public static void Lose()
    {
        Hud.moveCount = 1;
        Board.Start(Board.afterMove(countMove: true, affected: true));
    }

    /// <summary>Clicks where the player sees the button; fails when something covers it.</summary>
    public void Click(string button)
    {
        World.Run(1);
        Click(World.Find(button)!);
    }

    /// <inheritdoc cref="Click(string)"/>
    public void Click(SceneObject target)
    {
        var pixel = World.View.ToPixel(target.Position);
        Assert.Same(target.Get<Button>(), World.Pointer.ObjectAt(pixel)?.GetAbove<Button>());
        World.Input.ReportClick(pixel);
        World.Run(0.6);
    }

    /// <summary>Presses at one place of the scene and lets go at another.</summary>
    public void Drag(Vector3 from, Vector3 to)
    {
        World.Input.Report(new PointerEvent(PointerPhase.Down, World.View.ToPixel(from)));
        World.Step();
        World.Input.ReportDrop(World.View.ToPixel(to));
        World.Run(0.3);
    }

    public void PressBack()
    {
        World.Run(1);
        World.Input.Report(Key.Escape);
        World.Step();
    }

    public int CountObjects() => Count(World.Root);

    private static int Count(SceneObject thing) => 1 + thing.Children.Sum(Count);
}
