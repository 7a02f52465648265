using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board;

/// <summary>
/// Lets features listen to a level and be asked by it; the members are in the order in which a level reaches them. There is one
/// for each world, and listeners stay from one level to the next.
/// </summary>
public sealed class LevelEvents
{
    public static LevelEvents Current => World.Current.Shared<LevelEvents>();

    /// <summary>Asked while a moves level is read: how many of its moves the player does not get.</summary>
    public Func<LevelDocument, int>? MovesToTakeOff { get; set; }

    /// <summary>The level has been read and its board built; the opening is about to play.</summary>
    public event Action<GamePlay>? Started;

    /// <summary>Asked once after the opening: the lesson for this board, or null.</summary>
    public Func<GamePlay, ILesson?>? ChooseLesson { get; set; }

    /// <summary>Asked until it answers false: whether a window that opens at the level's start keeps the lesson waiting.</summary>
    public Func<bool>? HoldsLesson { get; set; }

    /// <summary>Asked before a free booster lands on these cells. True when a reward popup has opened: the booster then waits 2 s.</summary>
    public Func<GameRewardType, IReadOnlyList<BlockManager>, bool>? ShowFreeBooster { get; set; }

    /// <summary>The board was handed to the player, or to the lesson.</summary>
    public event Action<GamePlay>? Opened;

    /// <summary>A match or a colour bomb has made a special on this cell, worth this many blast points.</summary>
    public event Action<BlockManager, float>? BlastScored;

    /// <summary>The player pressed a power of which none is left; the argument is its id.</summary>
    public event Action<int>? PowerWanted;

    /// <summary>The goals are met, and the next level, if there is one, is unlocked in this step. Candies may still fall.</summary>
    public event Action<GamePlay>? GoalsMet;

    /// <summary>The closing sequence of a won level has begun.</summary>
    public event Action<GamePlay>? ClosingBegan;

    /// <summary>
    /// The level is won for the first time. Raised when its goals are met, and again with more points as the closing sequence begins and ends:
    /// listeners count the difference. The record is about to be stored, and they may add to it.
    /// </summary>
    public event Action<LevelWin>? FirstWin;

    /// <summary>A replay has earned more stars than were stored. It may be raised several times, as <see cref="FirstWin"/> is.</summary>
    public event Action<LevelWin>? StarsRaised;

    /// <summary>Any win, once its record is stored and before the result opens.</summary>
    public event Action<LevelData>? Won;

    /// <summary>The level is lost or quit, and no rescue follows.</summary>
    public event Action? Lost;

    internal void OnStarted(GamePlay board) => Started?.Invoke(board);

    internal void OnOpened(GamePlay board) => Opened?.Invoke(board);

    internal void OnBlastScored(GamePlay board, BlockManager cell, float points)
    {
        if (points > 0 && !board.Outcome.gameComplete)
            BlastScored?.Invoke(cell, points);
    }

    internal void OnPowerWanted(int powerId) => PowerWanted?.Invoke(powerId);

    internal void OnGoalsMet(GamePlay board) => GoalsMet?.Invoke(board);

    internal void OnClosingBegan(GamePlay board) => ClosingBegan?.Invoke(board);

    internal void OnFirstWin(LevelWin win) => FirstWin?.Invoke(win);

    internal void OnStarsRaised(LevelWin win) => StarsRaised?.Invoke(win);

    internal void OnWon(LevelData record) => Won?.Invoke(record);

    internal void OnLost() => Lost?.Invoke();
}
