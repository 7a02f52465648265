namespace Tundrelle.Game.Board.State;

/// <summary>What belongs to one move; made anew when a swap begins or a tap fires a candy.</summary>
public sealed class MoveState
{
    /// <summary>The end-of-move sequence was started.</summary>
    public bool finishMoveCalled { get; set; }

    /// <summary>Cascade steps that removed something.</summary>
    public int matches { get; set; }

    /// <summary>Cells whose candy gathered a match beside it.</summary>
    public HashSet<BlockManager> incrementedBlocks { get; } = [];

    /// <summary>How often a match was heard.</summary>
    public int matchesHeard { get; set; }
}
