namespace Tundrelle.Game.Board.Elements.Shared.Wanderers;

/// <summary>The columns and cells by which wandering pieces enter and leave the board.</summary>
internal static class BoardColumns
{
    /// <summary>Gaps and jam sources have lower codes; no piece ever stands on them.</summary>
    private const int FirstCandyCode = 3;

    /// <summary>The listed columns, or all of them when the list is empty.</summary>
    public static IReadOnlyList<int> ListedOrAll(this GamePlay board, IReadOnlyList<int> columns)
        => columns.Count > 0 ? columns : [.. Enumerable.Range(0, board.TotalColumnCount)];

    /// <summary>The lowest cell of each column that has one.</summary>
    public static IEnumerable<BlockManager> LowestCells(this GamePlay board, IEnumerable<int> columns)
        => columns.Select(column => board.ColumnAt(column).LastOrDefault(IsCandyCell)).OfType<BlockManager>();

    /// <summary>The highest cell of each column that has one.</summary>
    public static IEnumerable<BlockManager> HighestCells(this GamePlay board, IEnumerable<int> columns)
        => columns.Select(column => board.ColumnAt(column).FirstOrDefault(IsCandyCell)).OfType<BlockManager>();

    /// <summary>Some of a level's columns, or none; for soak runs.</summary>
    public static int[] AnyOf(int columns, Chance chance) => [.. Enumerable.Range(0, columns).Where(_ => chance.Range(0, 3) == 0)];

    public static bool IsCandyCell(this BlockManager cell) => cell._BlockType >= FirstCandyCode;
}
