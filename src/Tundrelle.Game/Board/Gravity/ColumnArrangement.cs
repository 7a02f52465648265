namespace Tundrelle.Game.Board.Gravity;

/// <summary>Settles the teleport path and the column of one cell after a candy came or went sideways, and lets that candy slide on downwards.</summary>
internal sealed class ColumnArrangement(GamePlay board)
{
    public IEnumerator<Wait> Run(BlockManager current, bool fill, bool slideOn)
    {
        if (board.TeleportPathThrough(current) is { } path && Arrange(path) is { } beyond)
            yield return board.Start(Slide(current, beyond));
        if (Arrange(board.ColumnAt(current._ColumnID)) is { } target)
            yield return board.Start(Slide(current, target));

        BlockManager? Arrange(FallPath path)
            => board.Columns.Arrange(path, fill) || !slideOn || current._Candy is null ? null : Target(current);
    }

    private IEnumerator<Wait> Slide(BlockManager current, BlockManager target)
    {
        board.Work.Slides++;
        board.AddCandyToPosition(current._Candy!, target, GamePlay.BlockMoveTime);
        current.Empty();
        board.Start(board.ArrangeThisColumn(current, doFillEmptyBlocks: true, doCheckNextEmpty: false));
        yield return Wait.Seconds(SideFill.SettleSeconds);
        board.Start(board.ArrangeThisColumn(target, doFillEmptyBlocks: true, doCheckNextEmpty: true));
        board.Work.Slides--;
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
