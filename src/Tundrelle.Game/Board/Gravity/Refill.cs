using Tundrelle.Game.Board.Gravity.Top;

namespace Tundrelle.Game.Board.Gravity;

/// <summary>Brings new candies in from above the board.</summary>
internal sealed class Refill(GamePlay board)
{
    /// <summary>One candy for each waiting cell of a column, lowest first; each starts one cell above the last.</summary>
    public void Fill(List<BlockManager> waiting)
    {
        var entry = waiting[^1]._Block.LocalPosition;
        foreach (var cell in waiting)
        {
            if (cell._Candy is not null || board.IsCovered(cell))
                continue;
            entry.Y += GamePlay.ObjectBaseScale;
            Send(entry, cell, waiting[^1]);
        }
    }

    /// <summary>One candy for one cell, from above its column.</summary>
    public void FillOne(BlockManager cell)
    {
        if (board.IsCovered(cell) || board.CellAt(0, cell._ColumnID) is not { } top)
            return;
        Send(top._Block.LocalPosition + new Vector3(0, GamePlay.ObjectBaseScale, 0), cell, top);
    }

    private void Send(Vector3 entry, BlockManager target, BlockManager top)
    {
        var candy = board.GetNewCandy();
        candy.Object.LocalPosition = entry with { Z = 0 };
        board.Motion.Enter(candy, top._Block.LocalPosition.Y);
        board.AddCandyToPosition(candy, target, GamePlay.BlockMoveTime);
        if (board.Elements.Any && target._Candy == candy)
            board.Top.FromTopCandySelection(new TopArrival(candy, target, ColumnOf(target)));
    }

    private BlockManager[] ColumnOf(BlockManager cell) => [.. board._BlockList.Select(row => row[cell._ColumnID])];
}
