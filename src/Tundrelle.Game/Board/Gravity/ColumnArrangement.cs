namespace Tundrelle.Game.Board.Gravity;

/// <summary>Settles the column of one cell after a candy came or went sideways, and lets that candy slide on downwards.</summary>
internal sealed class ColumnArrangement(GamePlay board)
{
    public IEnumerator<Wait> Run(BlockManager current, bool fill, bool slideOn)
    {
        bool fell = board.Columns.Arrange(current._ColumnID, fill);
        if (!slideOn || fell || current._Candy is not { } candy || Target(current) is not { } target)
            yield break;
        board.AddCandyToPosition(candy, target, GamePlay.BlockMoveTime);
        current.Empty();
        board.Start(board.ArrangeThisColumn(current, doFillEmptyBlocks: true, doCheckNextEmpty: false));
        yield return Wait.Seconds(SideFill.SettleSeconds);
        board.Start(board.ArrangeThisColumn(target, doFillEmptyBlocks: true, doCheckNextEmpty: true));
    }

    private BlockManager? Target(BlockManager current)
    {
        if (IsOpen(current._LeftDownAdjacentBlock, current))
            return board.IsCovered(current._LeftDownAdjacentBlock!) ? null : current._LeftDownAdjacentBlock;
        if (IsOpen(current._RightDownAdjacentBlock, current))
            return board.IsCovered(current._RightDownAdjacentBlock!) ? null : current._RightDownAdjacentBlock;
        return null;
    }

    private bool IsOpen(BlockManager? cell, BlockManager from)
        => cell is { _Candy: null, _BlockType.IsPlayable: true }
            && !board.checkForStickBlock(cell, from);
}
