namespace Tundrelle.Game.Board.State;

/// <summary>What one part of a move hands on to the next. The code that processes a list empties it.</summary>
public sealed class BoardWork
{
    private int _timerHolds;

    /// <summary>The cells whose candies the next destruction pass removes, in order, each once.</summary>
    public List<BlockManager> matchedBlock { get; } = [];

    /// <summary>Columns in which a cell was emptied since the last fall.</summary>
    public List<int> affectedColumns { get; } = [];

    /// <summary>Cells that received a candy during the move: here the cascade looks for matches.</summary>
    public List<BlockManager> affectedBlock { get; } = [];

    /// <summary>Cells queued for the next look of the cascade.</summary>
    public List<BlockManager> affectedBlockTemp { get; } = [];

    /// <summary>Cells that a straight fall does not reach; candies slide into them from the side.</summary>
    public List<BlockManager> EmptyBlockTopStack { get; } = [];

    /// <summary>Cells that a straight fall does not reach, found while the side fill itself works.</summary>
    public List<BlockManager> EmptyBlockTopStackTemp { get; } = [];

    /// <summary>Candies that slide on by themselves after one that the side fill moved.</summary>
    public int Slides { get; set; }

    /// <summary>After the side fill every column is looked at again.</summary>
    public bool checkColumns { get; set; } = true;

    /// <summary>A destruction pass is running; another one waits for it.</summary>
    public bool updateMatchedBlockInProgress { get; set; }

    /// <summary>Pieces that were hit and will break in a moment. The columns wait for them before they fall.</summary>
    public int DelayedBreaks { get; set; }

    /// <summary>A cascade is running.</summary>
    public bool isAutoMatchOn { get; set; }

    /// <summary>The board settles once more after its move; that is not a move of its own.</summary>
    public bool checkAgainAfterMove { get; set; }

    /// <summary>A power of the player's is at work on the board; its end is not counted as a move.</summary>
    public bool isPowerInUseFlag { get; set; }

    /// <summary>An animation during which the player cannot act is running; the clock of a timed level stands still.</summary>
    public bool isTimerHeld => _timerHolds > 0;

    public bool shuffling { get; set; }

    /// <summary>How often the board was dealt anew because it had no move left.</summary>
    public int Shuffles { get; set; }

    /// <summary>The <see cref="Match.SpecialType"/> number of the stripe that a swap makes of four in a line: it runs along the swipe.</summary>
    public int TouchSwipeDirection { get; set; }

    /// <summary>Nothing waits to be removed, to fall or to be looked at.</summary>
    public bool IsSettled => matchedBlock.Count == 0 && affectedColumns.Count == 0 && affectedBlockTemp.Count == 0;

    /// <summary>Makes gravity and the cascade look at a cell to which something has happened.</summary>
    public void LookAgain(BlockManager cell)
    {
        affectedBlockTemp.AddOnce(cell);
        MarkColumn(cell._ColumnID);
    }

    public void MarkColumn(int column) => affectedColumns.AddOnce(column);

    public void MarkCell(BlockManager cell) => affectedBlock.AddOnce(cell);

    /// <summary>Keeps the level's timer still until it is disposed. Several may hold it at once.</summary>
    public TimerHold HoldTimer()
    {
        _timerHolds++;
        return new TimerHold(this);
    }

    public readonly struct TimerHold(BoardWork work) : IDisposable
    {
        public void Dispose() => work._timerHolds--;
    }
}
