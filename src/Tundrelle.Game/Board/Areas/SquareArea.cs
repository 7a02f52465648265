namespace Tundrelle.Game.Board.Areas;

/// <summary>
/// Collects what a square blast clears. It reaches a cell along a path from the centre that is straight or bends once;
/// a blocking cell is hit itself but shadows what lies behind it.
/// </summary>
internal sealed class SquareArea(GamePlay board)
{
    private static readonly (int Row, int Column)[] s_arms = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    private int _reach;

    /// <param name="size">3 or 5 cells wide.</param>
    /// <param name="takesCentre">The candy in the centre goes with the others, as a plain one.</param>
    public List<BlockManager> Collect(BlockManager centre, int size, bool isShown, bool takesCentre)
    {
        _reach = size / 2;
        var area = new List<BlockManager>(size * size);
        if (takesCentre && centre._Candy is { } candy)
        {
            candy.Kind = CandyKind.Plain;
            area.Add(centre);
        }
        if (isShown)
            board.Effects.Blast(centre, size);
        board.BlackBgAnimForBlast();
        board.AddToListIfValid(centre, area, isFromPower: false);
        foreach (var step in s_arms)
            Arm(centre, step, _reach, area);
        board.Queue(area);
        board.Effects.StrikeAround(centre._Block.Position, area);
        return area;
    }

    /// <summary>Collects straight on from the centre, and to both sides of each cell on the way; the far cells come first.</summary>
    private void Arm(BlockManager from, (int Row, int Column) step, int length, List<BlockManager> area)
    {
        if (length == 0 || Next(from, step) is not { } cell)
            return;
        if (!board.isPrincessBlock(cell))
        {
            Side(cell, (-Math.Abs(step.Column), -Math.Abs(step.Row)), _reach, area);
            Side(cell, (Math.Abs(step.Column), Math.Abs(step.Row)), _reach, area);
            Arm(cell, step, length - 1, area);
        }
        board.AddToListIfValid(cell, area, isFromPower: false);
    }

    private void Side(BlockManager from, (int Row, int Column) step, int length, List<BlockManager> area)
    {
        if (length == 0 || Next(from, step) is not { } cell)
            return;
        if (!board.isPrincessBlock(cell))
            Side(cell, step, length - 1, area);
        board.AddToListIfValid(cell, area, isFromPower: false);
    }

    private BlockManager? Next(BlockManager from, (int Row, int Column) step)
        => board.CellAt(from._RowID + step.Row, from._ColumnID + step.Column);
}
