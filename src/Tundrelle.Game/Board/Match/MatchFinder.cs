namespace Tundrelle.Game.Board.Match;

/// <summary>
/// Finds what lines up with the candy on one cell: the runs in its row and column, or, where no two runs cross,
/// a square of four with the runs through the cell. A cell without a match costs no memory.
/// </summary>
internal sealed class MatchFinder(GamePlay board)
{
    /// <summary>The quadrants in the order in which a square is sought, as steps to its first, diagonal and second cell.</summary>
    private static readonly (int Row, int Column)[][] s_quadrants =
    [
        [(0, -1), (-1, -1), (-1, 0)],
        [(1, 0), (1, -1), (0, -1)],
        [(0, 1), (1, 1), (1, 0)],
        [(0, 1), (-1, 1), (-1, 0)],
    ];

    private readonly List<List<BlockManager>> _none = [];

    /// <summary>
    /// The other cells of the match: no list, one (a line or a square) or two (row, then column). Callers may change the lists.
    /// </summary>
    public List<List<BlockManager>> Find(BlockManager end)
    {
        if (end._Candy is not { } candy || !CanBegin(end, candy))
            return _none;
        int right = Run(end, candy, 0, 1);
        int left = Run(end, candy, 0, -1);
        int down = Run(end, candy, 1, 0);
        int up = Run(end, candy, -1, 0);
        bool row = left + right >= 2;
        bool column = up + down >= 2;
        var result = _none;
        bool hasCorner = left + right > 0 && up + down > 0;
        if (hasCorner && !(row && column) && FindSquare(end, candy) is { } quadrant)
        {
            result = [Square(end, quadrant, left, right, up, down)];
            board.Turn.generateSquareMatch = true;
            board.Turn.shouldGenerateSquareMatch = true;
        }
        else if (row || column)
        {
            result = new(2);
            if (row)
                result.Add(Collect(end, (0, 1, right), (0, -1, left)));
            if (column)
                result.Add(Collect(end, (1, 0, down), (-1, 0, up)));
        }
        foreach (var list in result)
        {
            if (board.Turn.generateSquareMatch && IsStraight(list, end))
                board.Turn.generateSquareMatch = false;
        }
        return result;
    }

    private static bool CanBegin(BlockManager cell, Candy candy)
        => cell._BlockType.CanMatch && candy.Look != CandyLook.Chocolate
            && candy.Kind is not (CandyKind.ColorBlast or CandyKind.Butterfly);

    private static bool Fits(BlockManager? cell, Candy candy)
        => cell is not null && cell._BlockType.CanMatch && cell._Candy is { } other
            && candy.Matches(other) && other.Kind.Has(Trait.Matches);

    private bool Fits(BlockManager end, (int Row, int Column) step, Candy candy)
        => Fits(board.CellAt(end._RowID + step.Row, end._ColumnID + step.Column), candy);

    private int Run(BlockManager end, Candy candy, int rowStep, int columnStep)
    {
        int length = 0;
        while (Fits(end, (rowStep * (length + 1), columnStep * (length + 1)), candy))
            length++;
        return length;
    }

    private (int Row, int Column)[]? FindSquare(BlockManager end, Candy candy)
    {
        foreach (var quadrant in s_quadrants)
        {
            if (Fits(end, quadrant[0], candy) && Fits(end, quadrant[1], candy) && Fits(end, quadrant[2], candy))
                return quadrant;
        }
        return null;
    }

    private List<BlockManager> Square(BlockManager end, (int Row, int Column)[] quadrant, int left, int right, int up, int down)
    {
        var cells = new List<BlockManager>(8);
        foreach (var (row, column) in quadrant)
            cells.Add(board.CellAt(end._RowID + row, end._ColumnID + column)!);
        foreach (var cell in Collect(end, (0, -1, left), (0, 1, right), (-1, 0, up), (1, 0, down)))
            cells.AddOnce(cell);
        return cells;
    }

    private List<BlockManager> Collect(BlockManager end, params ReadOnlySpan<(int Row, int Column, int Length)> runs)
    {
        var cells = new List<BlockManager>(8);
        foreach (var (row, column, length) in runs)
        {
            for (int i = 1; i <= length; i++)
                cells.Add(board.CellAt(end._RowID + row * i, end._ColumnID + column * i)!);
        }
        return cells;
    }

    private static bool IsStraight(List<BlockManager> cells, BlockManager end)
        => cells.TrueForAll(c => c._RowID == end._RowID) || cells.TrueForAll(c => c._ColumnID == end._ColumnID);
}
