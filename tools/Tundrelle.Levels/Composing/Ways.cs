using System.Xml.Linq;

namespace Tundrelle.Levels.Composing;

/// <summary>Writes what guides the candies: sticks, conveyors, teleports, entries and exits.</summary>
internal static class Ways
{
    private const int ConveyorInterval = 2;

    private static readonly Dictionary<string, string[]> s_columnLists = new()
    {
        ["ingredient-entry"] = ["IngredientEntryCol"],
        ["ingredient-exit"] = ["IngredientExitCol"],
        ["flower-entry"] = ["CookiesEntryCol"],
        ["candy-bag-entry"] = ["CandybagEntryCol"],
        ["ice-bag-entry"] = [.. "Blue Orange Purple Yellow Green Red Pink".Split(' ').Select(static color => color + "DiamondEntryCol")],
        ["ice-bag-exit"] = ["ColorDiamondExitCol"],
        ["saucer-top"] = ["movingObjTopExitCol"],
        ["saucer-bottom"] = ["movingObjBottomExitCol"],
    };

    /// <returns>False when the term names nothing of the kind.</returns>
    public static bool TryPut(Sketch sketch, List<Cell> place, Term term)
    {
        int right = sketch.IsMirrored ? -1 : 1;
        var columns = place.Select(static cell => cell.Column).Distinct().Order();
        switch (term.Name)
        {
            case "stick-above" or "stick-below":
                PutSticks(sketch, term, place, cell => [sketch.At(cell.Row + (term.Name == "stick-below" ? 1 : -1), cell.Column)]);
                return true;
            case "stick-left" or "stick-right":
                PutSticks(sketch, term, place, cell => [sketch.At(cell.Row, cell.Column + (term.Name == "stick-right" ? right : -right))]);
                return true;
            case "fence":
                PutSticks(sketch, term, place, cell => sketch.Beside(cell).Except(place));
                return true;
            case "conveyor-left" or "conveyor-right":
                PutConveyors(sketch, term, "SwipeRow", "RowId", place.Select(static cell => cell.Row).Distinct(), (term.Name == "conveyor-right") != sketch.IsMirrored);
                return true;
            case "blower-up" or "blower-down":
                PutConveyors(sketch, term, "SwipeCol", "ColId", columns, term.Name == "blower-down");
                return true;
        }
        if (!s_columnLists.TryGetValue(term.Name, out string[]? lists))
            return false;
        foreach (string list in lists)
            sketch.Add(list, string.Join(',', columns));
        return true;
    }

    /// <summary>Joins the cells of two places pair by pair.</summary>
    public static void Teleport(Sketch sketch, List<Cell> entries, List<Cell> exits, SourceLine source)
    {
        if (entries.Count != exits.Count)
            throw source.Fault($"{entries.Count} entries, but {exits.Count} exits");
        foreach (var (entry, exit) in entries.Zip(exits))
            sketch.Add("teleportBlocks", $"{entry.Row}_{entry.Column};{exit.Row}_{exit.Column}", ';');
    }

    private static void PutSticks(Sketch sketch, Term term, List<Cell> place, Func<Cell, IEnumerable<Cell?>> across)
    {
        int hits = term.Number(0);
        foreach (var cell in place)
        {
            foreach (var other in across(cell).OfType<Cell>())
            {
                var (first, second) = cell.Row + cell.Column < other.Row + other.Column ? (cell, other) : (other, cell);
                sketch.Root.Add(new XElement("Stick",
                    new XElement("Block1Row", first.Row), new XElement("Block1Col", first.Column),
                    new XElement("Block2Row", second.Row), new XElement("Block2Col", second.Column),
                    new XElement("IsBreakable", $"{hits > 0}"), new XElement("Count", hits)));
            }
        }
    }

    private static void PutConveyors(Sketch sketch, Term term, string group, string list, IEnumerable<int> lines, bool isForward)
    {
        foreach (int line in lines)
        {
            sketch.Add($"{group}/{list}", line);
            sketch.Add($"{group}/Direction", isForward ? 1 : 0);
            sketch.Add($"{group}/Interval", term.Number(ConveyorInterval));
        }
    }
}
