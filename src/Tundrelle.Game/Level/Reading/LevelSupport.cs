using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Refuses levels that hold what the board cannot bring to life yet, before anything is built.</summary>
public static class LevelSupport
{
    /// <exception cref="LevelDocumentException">Names the first thing that is missing.</exception>
    public static void Check(LevelDocument level, string file)
    {
        var grid = level.Grid;
        for (int row = 0; row < grid.Rows; row++)
        {
            for (int column = 0; column < grid.Columns; column++)
            {
                var cell = grid[row, column];
                if (!cell.Code.IsBuilt)
                    throw Missing(file, "BlockTag", $"row {row + 1}, column {column + 1}: cells of kind {cell.Code}");
                if (!StartCandies.IsKnown(cell.Candy))
                    throw Missing(file, "CandyTag", $"row {row + 1}, column {column + 1}: candies of kind {cell.Candy}");
            }
        }
        if (level.TopEntries.Count > 0)
            throw Missing(file, "FromTop", "objects from the top");
        if (level.Grid.Sticks.Count > 0)
            throw Missing(file, "Stick", "bars between cells");
        if (level.Objectives.Set.Any(static o => o > Objective.Stone))
            throw Missing(file, "Objectives", "objectives beyond score, snow, orders and walnuts");
    }

    private static LevelDocumentException Missing(string file, string element, string what)
        => new(file, element, 0, 0, $"{what} are not part of the game yet");
}
