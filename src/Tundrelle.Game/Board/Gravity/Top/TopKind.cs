namespace Tundrelle.Game.Board.Gravity.Top;

/// <summary>Something that can enter from the top, by its number in level files.</summary>
public readonly record struct TopKind(int Id, TopRule Rule = TopRule.Single);

/// <summary>How the queue treats a kind, and what the count that the level gives it means.</summary>
[Flags]
public enum TopRule
{
    /// <summary>At most one in a move. The count is the piece's own.</summary>
    Single = 0,

    /// <summary>Without a count its place in the queue is used up and nothing enters.</summary>
    NeedsCount = 1,

    /// <summary>The count says how many are queued at once; they may all enter in one move.</summary>
    Several = 2 | NeedsCount,

    /// <summary>The count says how many of the next new candies of the move become one.</summary>
    Bunch = 4,

    /// <summary>The interval counts cascade steps, and it enters only in a move that has reached it.</summary>
    ByCascade = 8,

    /// <summary>The count of moves never queues it.</summary>
    NotByMoves = 16,
}
