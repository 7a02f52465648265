using Tundrelle.Game.Board;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Replays;

/// <summary>Tells a scripted player when the current world's level takes a move, and how it ended.</summary>
public sealed class LevelWatch
{
    /// <summary>Seconds after which a board that has not settled never will.</summary>
    public const double Patience = 300;

    public LevelWatch()
    {
        LevelEvents.Current.Won += won => Won = won;
        LevelEvents.Current.Lost += () => IsLost = true;
    }

    /// <summary>The board has settled and the input gate is open.</summary>
    public static bool IsOpen => GameProcess.instance?.introDone == true && InputController.canInput && !PlayState.isGamePaused && !PlayState.isPowerInUse
        && GamePlay.instance is { IsEndingMove: false, Work: { isAutoMatchOn: false, shuffling: false }, Outcome: { gameOver: false, askedOnce: false } };

    /// <summary>The result of a won level.</summary>
    public LevelData? Won { get; private set; }

    public bool IsLost { get; private set; }

    public bool IsOver => Won is not null || IsLost;

    public bool IsSettled => IsOver || IsOpen;
}
