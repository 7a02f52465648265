namespace Tundrelle.Game.Level.Documents;

/// <summary>The board at the start of the level.</summary>
public sealed record LevelGrid
{
    public const int MaxSide = 12;

    /// <summary>The cells by row from the top and by column from the left; all rows are equally long.</summary>
    public required IReadOnlyList<IReadOnlyList<LevelCell>> Cells { get; init; }

    public IReadOnlyList<LevelStick> Sticks { get; init; } = [];

    public int Rows => Cells.Count;
    public int Columns => Cells[0].Count;
    public LevelCell this[int row, int column] => Cells[row][column];

    internal static LevelGrid Read(LevelSource source)
    {
        var cells = ReadCells(source);
        var board = source.OnBoard(cells.Length, cells[0].Length);
        return new()
        {
            Cells = cells,
            Sticks = [.. board.GroupsBelow("Stick").Select(LevelStick.Read)],
        };
    }

    internal void Write(LevelTarget target)
    {
        var codes = target.Group("Block");
        var candies = target.Group("Candy");
        foreach (var row in Cells)
        {
            codes.List("BlockTag", row.Select(cell => cell.Code));
            candies.List("CandyTag", row.Select(cell => cell.Candy));
        }
    }

    internal void WriteSticks(LevelTarget target)
    {
        foreach (var stick in Sticks)
            stick.Write(target.Group("Stick"));
    }

    private static LevelCell[][] ReadCells(LevelSource source)
    {
        var codeRows = source.GroupsBelow("BlockTag").Take(MaxSide + 1).ToArray();
        var candyRows = source.GroupsBelow("CandyTag").Take(MaxSide + 1).ToArray();
        if (codeRows.Length is 0 or > MaxSide)
            throw source.Fault("Block", $"a board has 1 to {MaxSide} rows");
        if (candyRows.Length != codeRows.Length)
            throw source.Fault("Candy", $"{candyRows.Length} rows of candies for {codeRows.Length} rows of cells");

        var cells = new LevelCell[codeRows.Length][];
        for (int row = 0; row < cells.Length; row++)
        {
            int columns = row == 0 ? 0 : cells[0].Length;
            int[] codes = ReadRow(codeRows[row], columns, LevelCell.IsKnownCode, "kind of cell");
            int[] candies = ReadRow(candyRows[row], codes.Length, LevelCell.IsKnownCandy, "candy");
            cells[row] = [.. codes.Zip(candies, (code, candy) => new LevelCell(code, candy))];
        }
        return cells;
    }

    /// <param name="columns">The length that the row must have; 0 for the first row, which decides it.</param>
    private static int[] ReadRow(LevelSource row, int columns, Predicate<int> isKnown, string what)
    {
        int[] items = row.OwnNumbers();
        if (items.Length > MaxSide)
            throw row.Fault($"a board has 1 to {MaxSide} columns");
        if (columns > 0 && items.Length != columns)
            throw row.Fault($"{items.Length} items in a board of {columns} columns");
        int unknown = Array.FindIndex(items, item => !isKnown(item));
        return unknown < 0 ? items : throw row.Fault($"item {unknown + 1}: there is no {what} {items[unknown]}");
    }
}
