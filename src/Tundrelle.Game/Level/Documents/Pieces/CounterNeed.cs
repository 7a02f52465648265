namespace Tundrelle.Game.Level.Documents;

/// <summary>An element that a level needs when certain candies are on its board or fall in from the top.</summary>
internal readonly record struct CounterNeed(string Element, int FirstCandy, int LastCandy, int FirstEntry = -1, int LastEntry = -1)
{
    /// <summary>The prize that turns a candy into one that adds moves.</summary>
    private const int MoveAddPower = 11;

    /// <summary>The positive mystery surprise that is a party pack.</summary>
    private const int PartyPackSurprise = 41;

    public static readonly CounterNeed Rock = new("RockCounter", 12, 12, 4, 4);
    public static readonly CounterNeed ColorBlast = new("ColorBlast", 21, 27, 12, 18);
    public static readonly CounterNeed Jar = new("JarCounter", 153, 153, 94, 94);
    public static readonly CounterNeed CounterObject = new("counterObj", 116, 122, 64, 70);
    public static readonly CounterNeed BigCounterObject = new("counterBigObj", 139, 145, 87, 93);
    public static readonly CounterNeed Filler = new("IceCreamFillerInterval", 115, 115);
    public static readonly CounterNeed Diamonds = new("ColorDiamond", 100, 106, 54, 60);
    public static readonly CounterNeed AddedTime = new("TimeAddValue", 17, 17);
    public static readonly CounterNeed AddedMoves = new("MoveAddValue", 18, 18, 10, 10);

    // The game works without these; the editor writes them.
    public static readonly CounterNeed Bomb = new("BombCounter", 16, 16, 8, 8);
    public static readonly CounterNeed NegativeBug = new("negBugMove", 52, 54, 36, 36) { SkippedCandy = 53 };
    public static readonly CounterNeed PartyPack = new("Partypack", 99, 99, 52, 52);
    public static readonly CounterNeed Mystery = new("posMysterySurprise", 155, 161, 19, 25);
    public static readonly CounterNeed CandyBag = new("CandyBagPowerList", 124, 130, 71, 77);
    public static readonly CounterNeed DoubleCounter = new("ColorToDisplayDC", 165, 165, 97, 97);

    private static readonly CounterNeed[] s_required = [Rock, ColorBlast, Jar, CounterObject, BigCounterObject, Filler, Diamonds, AddedTime, AddedMoves];

    private int SkippedCandy { get; init; }

    public static void Check(LevelSource source, LevelDocument level)
    {
        foreach (var need in s_required)
        {
            if (!source.Has(need.Element) && need.ReasonIn(level) is { } reason)
                throw source.Missing(need.Element, reason);
        }
    }

    public bool IsIn(LevelDocument level) => ReasonIn(level) is not null;

    /// <summary>Names what in the level requires the counter; null when nothing does.</summary>
    public string? ReasonIn(LevelDocument level)
    {
        foreach (var row in level.Grid.Cells)
        {
            foreach (var cell in row)
            {
                if (cell.Candy >= FirstCandy && cell.Candy <= LastCandy && cell.Candy != SkippedCandy)
                    return $"candy {cell.Candy} needs it";
            }
        }
        foreach (var entry in level.TopEntries)
        {
            if (entry.Kind >= FirstEntry && entry.Kind <= LastEntry)
                return $"kind {entry.Kind} of FromTop needs it";
        }
        if (this == PartyPack && Mystery.IsIn(level) && level.Prizes.PositiveMystery.Any(prize => prize.Id == PartyPackSurprise))
            return $"surprise {PartyPackSurprise} needs it";
        bool isPrize = Element == "MoveAddValue" && level.Prizes.Surprise.Concat(level.Prizes.PowerBlock).Any(prize => prize.Id == MoveAddPower);
        return isPrize ? $"power {MoveAddPower} needs it" : null;
    }
}
