namespace Tundrelle.Game.Board.Areas;

/// <summary>
/// Collects what a line effect clears. Each walk starts at the effect's cell and goes outwards to the edge of the board;
/// a stick across its path or a frozen cell ends it early.
/// </summary>
internal sealed class LineArea(GamePlay board)
{
    /// <summary>The candy colours of the two rays of the player's bomb.</summary>
    private const int PowerColumnColor = 5;
    private const int PowerRowColor = 7;

    /// <param name="source">The effect's own candy: it goes with the others, as a plain one.</param>
    /// <param name="showsColor">The rays have the candy's colour.</param>
    public List<BlockManager> Collect(BlockManager source, LineDirection direction, bool showsColor)
    {
        var area = new List<BlockManager>(20);
        board.Pass.GetEntireLineBlockList.Add(source);
        if (source._Candy is { } candy)
            candy.Kind = CandyKind.Plain;
        area.Add(source);
        int color = showsColor ? source._Candy?.Color ?? board.World.Looks.Pick(board.Session.ColorComb) : Candy.Colors;
        Walk(source, direction, color, area);
        board.Queue(area);
        board.Effects.StrikeLines(source, area);
        return area;
    }

    public List<BlockManager> CollectForPower(BlockManager centre)
    {
        var area = new List<BlockManager>(20);
        board.Pass.GetEntireLineBlockList.Add(centre);
        Column(centre, PowerColumnColor, area);
        Row(centre, PowerRowColor, area);
        board.Queue(area);
        return area;
    }

    private void Walk(BlockManager source, LineDirection direction, int color, List<BlockManager> area)
    {
        switch (direction)
        {
            case LineDirection.Column:
                Column(source, color, area);
                break;
            case LineDirection.Row:
                Row(source, color, area);
                break;
            case LineDirection.RowAndColumn:
                Column(source, color, area);
                Row(source, color, area);
                break;
            case LineDirection.ThreeColumns:
                Column(source, color, area);
                Beside(source._LeftAdjacentBlock, Column, color, area);
                Beside(source._RightAdjacentBlock, Column, color, area);
                break;
            case LineDirection.ThreeRows:
                Row(source, color, area);
                Beside(source._UpAdjacentBlock, Row, color, area);
                Beside(source._DownAdjacentBlock, Row, color, area);
                break;
            case LineDirection.Diagonals:
                Line(source, -1, -1, area);
                Line(source, 1, 1, area);
                Line(source, -1, 1, area);
                Line(source, 1, -1, area);
                break;
        }
    }

    private void Beside(BlockManager? source, Action<BlockManager, int, List<BlockManager>> line, int color, List<BlockManager> area)
    {
        if (source is null)
            return;
        board.Pass.GetEntireLineBlockList.Add(source);
        line(source, color, area);
    }

    private void Column(BlockManager source, int color, List<BlockManager> area)
    {
        if (board.Pass.colsWithRays.Add(source._ColumnID))
            board.Effects.Ray(source, isColumn: true, color);
        board.BlackBgAnim();
        Line(source, -1, 0, area);
        Line(source, 1, 0, area);
        board.columnWaveEffect(source, 1);
    }

    private void Row(BlockManager source, int color, List<BlockManager> area)
    {
        if (board.Pass.rowsWithRays.Add(source._RowID))
            board.Effects.Ray(source, isColumn: false, color);
        board.BlackBgAnim();
        Line(source, 0, -1, area);
        Line(source, 0, 1, area);
        board.rowWaveEffect(source, 1);
    }

    private void Line(BlockManager source, int rowStep, int columnStep, List<BlockManager> area)
    {
        bool ends = false;
        for (var cell = source; cell is not null && !ends; cell = board.CellAt(cell._RowID + rowStep, cell._ColumnID + columnStep))
        {
            bool isBarred = IsBarred(cell, rowStep, columnStep);
            board.AddToListIfValid(cell, area, isFromPower: false);
            // The hit may have broken the last snow, which then stops nothing.
            ends = isBarred || cell._BlockType == CellCode.Frozen;
        }
    }

    /// <summary>
    /// Does a stick stop the walk after this cell? Then the stick takes a hit. It lets the walk through if an effect of this
    /// step has already passed its far cell.
    /// </summary>
    private bool IsBarred(BlockManager cell, int rowStep, int columnStep)
    {
        var sticks = board.Rules.groupOfStick;
        var passed = board.Pass.GetEntireLineBlockList;
        for (int i = 0; i < sticks.Count; i++)
        {
            var stick = sticks[i];
            var (first, second) = (stick._FirstBlock, stick._SecondBlock);
            if (first != cell && second != cell)
                continue;
            if (LiesAhead(first, second) && !passed.Contains(second) || LiesAhead(second, first) && !passed.Contains(first))
            {
                if (board.downgradStick(stick))
                    sticks.RemoveAt(i);
                return true;
            }
        }
        return false;

        bool LiesAhead(BlockManager from, BlockManager to)
            => to._RowID - from._RowID == rowStep && to._ColumnID - from._ColumnID == columnStep;
    }
}
