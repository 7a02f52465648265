namespace Tundrelle.Game.Level.Documents;

/// <summary>A counter element that a level must have when certain candies are on its board or fall in from the top.</summary>
internal readonly record struct CounterNeed(string Element, int FirstCandy, int LastCandy, int FirstEntry = -1, int LastEntry = -1)
{
    /// <summary>The prize that turns a candy into one that adds moves.</summary>
    private const int MoveAddPower = 11;

    public static readonly CounterNeed Diamonds = new("ColorDiamond", 100, 106, 54, 60);

    private static readonly CounterNeed[] s_all =
    [
        new("RockCounter", 12, 12, 4, 4),
        new("ColorBlast", 21, 27, 12, 18),
        new("JarCounter", 153, 153, 94, 94),
        new("counterObj", 116, 122, 64, 70),
        new("counterBigObj", 139, 145, 87, 93),
        new("IceCreamFillerInterval", 115, 115),
        Diamonds,
        new("TimeAddValue", 17, 17),
        new("MoveAddValue", 18, 18, 10, 10),
    ];

    public static void Check(LevelSource source, LevelDocument level)
    {
        foreach (var need in s_all)
        {
            if (!source.Has(need.Element) && need.ReasonIn(level) is { } reason)
                throw source.Missing(need.Element, reason);
        }
    }

    /// <summary>Names what in the level requires the counter; null when nothing does.</summary>
    public string? ReasonIn(LevelDocument level)
    {
        foreach (var row in level.Grid.Cells)
        {
            foreach (var cell in row)
            {
                if (cell.Candy >= FirstCandy && cell.Candy <= LastCandy)
                    return $"candy {cell.Candy} needs it";
            }
        }
        foreach (var entry in level.TopEntries)
        {
            if (entry.Kind >= FirstEntry && entry.Kind <= LastEntry)
                return $"kind {entry.Kind} of FromTop needs it";
        }
        bool isPrize = Element == "MoveAddValue" && level.Prizes.Surprise.Concat(level.Prizes.PowerBlock).Any(prize => prize.Id == MoveAddPower);
        return isPrize ? $"power {MoveAddPower} needs it" : null;
    }
}
