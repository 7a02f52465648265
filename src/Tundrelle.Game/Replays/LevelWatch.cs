using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile.Records;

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

    /// <summary>The player may move, though perhaps only as a lesson allows.</summary>
    public static bool IsOpen => PlayersTurn.IsNowDespite(Hindrance.Help);

    /// <summary>The result of a won level.</summary>
    public LevelData? Won { get; private set; }

    public bool IsLost { get; private set; }

    public bool IsOver => Won is not null || IsLost;

    public bool IsSettled => IsOver || IsOpen;
}
