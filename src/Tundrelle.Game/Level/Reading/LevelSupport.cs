using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Refuses levels that hold what the board cannot bring to life yet, before anything is built.</summary>
public static class LevelSupport
{
    /// <summary>What levels may hold besides their cells and candies. Who builds one of these takes its line out.</summary>
    private static readonly (string Element, string What, Predicate<LevelDocument> IsIn)[] s_missing =
    [
        ("Objectives", "objectives beyond score, snow, orders and walnuts", static level => level.Objectives.Set.Any(static o => o > Objective.Stone)),
        ("FromTop", "objects from the top", static level => level.TopEntries.Count > 0),
        ("Stick", "bars between cells", static level => level.Grid.Sticks.Count > 0),
        ("teleportBlocks", "teleports", static level => level.Teleports.Count > 1),
        ("SwipeRow", "moving rows", static level => level.Conveyors.Rows.Count > 0),
        ("SwipeCol", "moving columns", static level => level.Conveyors.Columns.Count > 0),
        ("topMovingObj", "objects that wander in", static level => level.MovingObjects.FromTop.Count > 0),
        ("bottomMovingObj", "objects that wander in", static level => level.MovingObjects.FromBottom.Count > 0),
        ("PrincessBlockX", "birds", static level => level.Objects.Princesses.Count > 0),
        ("RingBlockX", "ice cakes", static level => level.Objects.Rings.Count > 0),
        ("newRingBlockX", "big bombs", static level => level.Objects.BigBombs.Count > 0),
        ("coneBlockX", "cones", static level => level.Objects.Cones.Count > 0),
        ("posAreaX", "bonus areas", static level => level.Objects.PositiveAreas.Count > 0),
        ("bearsBlockX", "rockets", static level => level.Objects.Bears.Count > 0),
        ("wormsBlockX", "worms", static level => level.Objects.Worms.Count > 0),
    ];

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
        foreach (var order in level.Objectives.Orders)
        {
            if (!OrderKind.IsBuilt(order.Kind))
                throw Missing(file, "Orders", $"orders of kind {order.Kind}");
        }
        foreach (var (element, what, isIn) in s_missing)
        {
            if (isIn(level))
                throw Missing(file, element, what);
        }
    }

    private static LevelDocumentException Missing(string file, string element, string what)
        => new(file, element, 0, 0, $"{what} are not part of the game yet");
}
