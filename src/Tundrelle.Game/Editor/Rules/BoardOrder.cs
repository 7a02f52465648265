using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The order in which the objects on the board take the items of a list: row by row, from the left.</summary>
internal static class BoardOrder
{
    /// <summary>The cells that hold an object in any of its seven colours.</summary>
    /// <param name="blue">The candy number of the first colour.</param>
    public static IEnumerable<CellPosition> CellsOfColored(this LevelGrid grid, int blue)
        => from row in Enumerable.Range(0, grid.Rows)
           from column in Enumerable.Range(0, grid.Columns)
           where grid[row, column].Candy - blue is >= 0 and < Candy.Colors
           select new CellPosition(row, column);

    public static void NumberColored(this GridMarks marks, LevelGrid grid, int blue)
    {
        foreach (var (index, cell) in grid.CellsOfColored(blue).Index())
            marks.Number(cell, index + 1);
    }
}
