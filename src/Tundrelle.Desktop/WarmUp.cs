using System.Numerics;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Game;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Desktop;

/// <summary>Runs code once on a spare core and drops the result, so that it is loaded and compiled when the game needs it.</summary>
internal static class WarmUp
{
    private const float MenuSeconds = 3;
    private const float MapSeconds = 4;

    /// <summary>A new player has no records before the consent, and sees the first page.</summary>
    private static readonly TimeSpan s_longestWait = TimeSpan.FromSeconds(1);

    /// <summary>The first text takes a hundred times as long as all others, because libraries and fonts are loaded for it.</summary>
    public static void Text()
    {
        using var fonts = new FontSet(ContentRoot.File("fonts"));
        var layout = TextArranger.Arrange(new TextShaper(fonts).Shape("Level 1", heavy: true), 20, 20, 0);
        var style = new TextStyle { Bottom = Tint.Black, OutlineWidth = .1f, Outline = Tint.Black, Shadow = Tint.Black, ShadowBlur = .1f };
        new TextPainter().Paint(layout, style, 0, 1);
    }

    /// <summary>Reads a level and builds its board.</summary>
    public static void Level()
    {
        var world = NewWorld();
        if (LevelFiles.CheckAndLoadLevel(1, LevelType.Regular) is not { } level)
            return;
        GameProcess.Begin(world, level.Document, level.LevelName);
        world.Step();
    }

    /// <summary>Parses the main scene's templates, which all worlds share.</summary>
    public static void MainScene() => ShippedContent.All.Templates.Find(LoadingScreen.NextScene);

    /// <summary>Opens the map in a game of its own, in memory. The lands that it composes are shared by all worlds.</summary>
    /// <param name="furthest">The player's last unlocked level, which decides the page.</param>
    /// <param name="window">Its size in pixels.</param>
    /// <returns>The game with the open map.</returns>
    public static World Map(Task<int> furthest, Vector2 window)
    {
        var world = NewWorld();
        world.View.WindowSize = window;
        GameStart.Begin(world, new StartOptions());
        GDPRController.instance.ReceiveConsent();
        GDPRController.instance.SetGDPR_Data();
        world.Run(MenuSeconds);
        if (furthest.Wait(s_longestWait))
            UserProfile.lastUnlokedLevel = furthest.Result;
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName);
        world.Run(MapSeconds);
        return world;
    }

    /// <summary>Plays a large combination; otherwise the player's first one would stutter.</summary>
    public static void Combination()
    {
        var world = NewWorld();
        var board = BoardText.Build(world, """
            1 2| 3W 1
            3- 1B 2B 3W
            2 3 1 2
            """);
        board.Start(board.SwipeThisCandys(board.CellAt(1, 1)!, board.CellAt(1, 2)!, doCheckForMatch: true, doReswipe: true));
        world.Run(6);
    }

    private static World NewWorld() => new(new WorldOptions { Headless = false, Content = ShippedContent.All });
}
