namespace Tundrelle.Game.Board.Gravity;

/// <summary>
/// Lets the candies of one column fall. The scan goes from the bottom up and keeps the empty cells that wait for a candy,
/// lowest first. What stops a fall cuts off the cells that wait below it.
/// </summary>
internal sealed class ColumnScan(GamePlay board)
{
    private readonly List<BlockManager> _waiting = [];
    private readonly List<BlockManager> _cutOff = [];

    /// <summary>Does the column have an empty top or a candy that would fall?</summary>
    public bool HasUpdate(int column)
    {
        if (board.CellAt(0, column) is { _Candy: null, _BlockType.CanMatch: true })
            return true;
        Begin();
        for (int row = board.TotalRowCount - 1; row >= 0; row--)
        {
            if (board.CellAt(row, column) is { } cell && Visit(cell, Trait.StopsFalls))
                return true;
        }
        return false;
    }

    /// <summary>Lets the column fall and fills its top.</summary>
    public void Update(int column)
    {
        Fall(column, Trait.StopsFalls);
        if (_waiting.Count > 0)
            board.Refill.Fill(_waiting);
        MarkCutOff(board.Work.EmptyBlockTopStack);
    }

    /// <summary>The same for one column during the side fill.</summary>
    /// <returns>Whether anything fell.</returns>
    public bool Arrange(int column, bool fill)
    {
        bool fell = Fall(column, Trait.StopsSlides);
        if (fill)
        {
            foreach (var cell in _waiting)
                board.Refill.FillOne(cell);
        }
        MarkCutOff(board.Work.EmptyBlockTopStackTemp);
        return fell;
    }

    private bool Fall(int column, Trait blockers)
    {
        bool fell = false;
        Begin();
        for (int row = board.TotalRowCount - 1; row >= 0; row--)
        {
            if (board.CellAt(row, column) is not { } cell || !Visit(cell, blockers))
                continue;
            var target = _waiting[0];
            _waiting.RemoveAt(0);
            board.MoveCandyToPosition(cell, target, GamePlay.BlockMoveTime);
            board.Work.MarkCell(target);
            _waiting.Add(cell);
            fell = true;
        }
        return fell;
    }

    private void Begin()
    {
        _waiting.Clear();
        _cutOff.Clear();
    }

    /// <summary>Takes one cell into account; true when its candy falls to the first waiting cell.</summary>
    private bool Visit(BlockManager cell, Trait blockers)
    {
        bool covered = board.IsCovered(cell);
        bool floor = board.HasFloor(cell);
        if (cell._Candy is not { } candy)
        {
            if (cell._BlockType.IsGap || covered)
            {
                if (floor)
                    Cut();
            }
            else if (cell._BlockType.IsPlayable && !floor)
            {
                _waiting.Add(cell);
            }
            else
            {
                Cut();
                if (floor && cell._BlockType.HoldsCandy)
                    _waiting.Add(cell);
            }
            return false;
        }
        bool isBlocker = candy.Kind.Has(blockers);
        bool passes = candy.Kind.Has(Trait.FallenPast);
        if (cell._BlockType.IsPlayable && !isBlocker && !passes && !covered && !floor && _waiting.Count > 0)
            return true;
        if (floor || !covered && !passes && (isBlocker || !cell._BlockType.IsPlayable))
            Cut();
        return false;
    }

    private void Cut()
    {
        _cutOff.AddRange(_waiting);
        _waiting.Clear();
    }

    /// <summary>Cells that were cut off, and those beside and above them, are candidates for the side fill.</summary>
    private void MarkCutOff(List<BlockManager> stack)
    {
        int reach = board.TotalColumnCount / 2;
        foreach (var cell in _cutOff)
        {
            if (!cell._BlockType.IsPlayable)
                continue;
            Mark(cell, stack);
            for (int row = cell._RowID; row >= 0; row--)
            {
                for (int away = 1; away <= reach; away++)
                {
                    Mark(board.CellAt(row, cell._ColumnID - away), stack);
                    Mark(board.CellAt(row, cell._ColumnID + away), stack);
                }
            }
        }
    }

    private static void Mark(BlockManager? cell, List<BlockManager> stack)
    {
        if (cell is { _BlockType.IsPlayable: true })
            stack.AddOnce(cell);
    }
}
