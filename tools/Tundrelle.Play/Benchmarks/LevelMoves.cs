using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Benchmarks;

/// <summary>
/// Moves per second of processor time over whole levels, from the goals popup to the result and on to the next level. These are
/// always the same moves. The time includes the opening, the closing sequence and the popups.
/// </summary>
internal sealed class LevelMoves : IBenchmark
{
    /// <summary>Timeout in seconds; longer than any sequence of the game.</summary>
    private const double Patience = 300;

    private const int Moves = 300;

    /// <summary>Steps between two searches of the scene, which would otherwise be measured too.</summary>
    private const int LookInterval = 60;

    public string Name => "moves.level";

    public string Unit => "moves/s";

    public bool RunsAlone => true;

    public double Measure()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        Constants.showHelp = false;
        GameStart.Begin(world, new StartOptions(SkipMenu: true));
        return Speed.ProcessorRate(() => Play(world), Moves);
    }

    private static void Play(World world)
    {
        while (true)
        {
            if (!world.RunUntil(static () => LevelWatch.IsOpen || IsOver || Help is not null, Patience))
                throw new InvalidOperationException($"Level {UserProfile.CurrentLevel} came to a halt in {StackManager.instance.PeekScreenName()}.");
            if (!IsOver && Help is null)
                break;
            (Help ?? world.Find("btn-next") ?? world.Find("btn-replay"))!.Get<Button>()!.Press();
            world.Step();
        }
        var board = GamePlay.instance!;
        if (SimplePlayer.Choose(board) is not { } move)
            throw new InvalidOperationException("The board did not deal itself anew.");
        move.Make(board, world.FindComponent<GamePlayInput>()!);
    }

    /// <summary>The button of a video's help, which holds the level until it is pressed.</summary>
    private static SceneObject? Help => PlayState.isGamePaused && InputController.canInput && World.Current.Frame % LookInterval == 0
        ? World.Current.Find("btn-combo-help") ?? World.Current.Find("btn-video-help")
        : null;

    /// <summary>The result popup is open and takes clicks.</summary>
    private static bool IsOver => InputController.canInput && StackManager.instance.PeekScreenName() is ("LevelComplete" or "LevelFail");
}
