namespace Tundrelle.Game.Board.Gravity;

/// <summary>
/// Lets the candies fall along one path: a board column, or a way through teleports. The scan goes from the bottom up and keeps
/// the empty cells that wait for a candy, lowest first. What stops a fall cuts off the cells that wait below it.
/// </summary>
internal sealed class ColumnScan(GamePlay board)
{
    private readonly List<BlockManager> _waiting = [];
    private readonly List<BlockManager> _cutOff = [];

    /// <summary>Does the column have an empty top or a candy that would fall?</summary>
    public bool HasUpdate(FallPath column)
    {
        if (column[0] is { _Candy: null, _BlockType.CanMatch: true })
            return true;
        Begin();
        for (int at = column.Count - 1; at >= 0; at--)
        {
            if (Visit(column[at], Trait.StopsFalls, board.HasFloor(column[at])))
                return true;
        }
        return false;
    }

    /// <summary>Lets the path fall and leaves its top empty.</summary>
    public void Drop(FallPath path) => Fall(path, Trait.StopsFalls, teleported: null);

    /// <summary>Lets the path fall and fills its top.</summary>
    public void Update(FallPath path)
    {
        Fall(path, Trait.StopsFalls, teleported: null);
        if (_waiting.Count > 0)
            board.Refill.Fill(_waiting, path);
        MarkCutOff(board.Work.EmptyBlockTopStack);
    }

    /// <summary>Lets the path fall during the side fill.</summary>
    /// <returns>Whether anything fell.</returns>
    public bool Arrange(FallPath path, bool fill)
    {
        bool fell = Fall(path, Trait.StopsSlides, path.HasTeleports ? board.Pass.DoneTeleportForThisCol : null);
        if (fill)
        {
            foreach (var cell in _waiting)
                board.Refill.FillOne(cell);
        }
        MarkCutOff(board.Work.EmptyBlockTopStackTemp);
        return fell;
    }

    /// <summary>Lets the path fall and fills its top after the slides.</summary>
    /// <returns>Whether anything moved.</returns>
    public bool Finish(FallPath path)
    {
        bool fell = Fall(path, Trait.StopsFalls, path.HasTeleports ? board.Pass.DoneTeleportForThisCol : null);
        if (!fell && _waiting.Count == 0)
            return false;
        foreach (var cell in _waiting)
            board.Refill.FillOne(cell);
        MarkCutOff(board.Work.EmptyBlockTopStackTemp);
        return true;
    }

    /// <param name="teleported">Candies that may not pass a teleport again: slides could lead them round for ever.</param>
    private bool Fall(FallPath path, Trait blockers, HashSet<Candy>? teleported)
    {
        bool fell = false;
        Begin();
        for (int at = path.Count - 1; at >= 0; at--)
        {
            var cell = path[at];
            bool floor = board.HasFloor(cell) || cell.TeleportExit is not null && !path.HasTeleports;
            if (!Visit(cell, blockers, floor))
                continue;
            var target = _waiting[0];
            if (!path.HasTeleportBetween(at, target))
                board.MoveCandyToPosition(cell, target, GamePlay.BlockMoveTime);
            else if (teleported?.Add(cell._Candy!) != false)
                board.MoveCandyToPositionThroughTeleport(cell, target, path);
            else
                break;
            _waiting.RemoveAt(0);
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
    private bool Visit(BlockManager cell, Trait blockers, bool hasFloor)
    {
        if (cell._Candy is not { } candy)
        {
            VisitEmpty(cell, hasFloor);
            return false;
        }
        bool isPassed = candy.Kind.Has(Trait.FallenPast) || board.IsCovered(cell);
        bool isStuck = candy.Kind.Has(blockers) || !cell._BlockType.IsPlayable;
        if (!hasFloor && !isPassed && !isStuck && _waiting.Count > 0)
            return true;
        if (hasFloor || isStuck && !isPassed)
            Cut();
        return false;
    }

    /// <summary>An open cell waits for a candy. A floor keeps that candy from the cells below.</summary>
    private void VisitEmpty(BlockManager cell, bool hasFloor)
    {
        bool isPassed = cell._BlockType.IsGap || board.IsCovered(cell);
        bool isOpen = cell._BlockType.IsPlayable;
        if (hasFloor || !isOpen && !isPassed)
            Cut();
        if (!isPassed && (isOpen || hasFloor && cell._BlockType.HoldsCandy))
            _waiting.Add(cell);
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
