namespace Tundrelle.Game.Level.Documents;

/// <summary>
/// The numbers that special candies start with. A list has one number for each candy of its kind on the board, in board order; the
/// game fills what is missing.
/// </summary>
public sealed record CandyCounters
{
    public int? Bomb { get; init; }
    public int? Rock { get; init; }
    public int? PositiveBugMoves { get; init; }
    public int? NegativeBugMoves { get; init; }
    public int? AddedTime { get; init; }
    public int? AddedMoves { get; init; }
    public IReadOnlyList<int> ColorBlasts { get; init; } = [];
    public IReadOnlyList<int> Jars { get; init; } = [];
    public IReadOnlyList<int> CounterObjects { get; init; } = [];
    public IReadOnlyList<int> BigCounterObjects { get; init; } = [];
    public IReadOnlyList<int> IceCreamFillers { get; init; } = [];
    public IReadOnlyList<int> PartyPacks { get; init; } = [];
    public IReadOnlyList<int> MultiMatches { get; init; } = [];
    public IReadOnlyList<int> PowerChargers { get; init; } = [];

    /// <summary>The power inside each charger, 1 to 4.</summary>
    public IReadOnlyList<int> PowerChargerPowers { get; init; } = [];

    internal static CandyCounters Read(LevelSource source) => new()
    {
        Bomb = source.Number("BombCounter", 0),
        Rock = source.Number("RockCounter", 0),
        PositiveBugMoves = source.Number("posBugMove", 0),
        NegativeBugMoves = source.Number("negBugMove", 0),
        AddedTime = source.Number("TimeAddValue", 0),
        AddedMoves = source.Number("MoveAddValue", 0),
        ColorBlasts = source.Numbers("ColorBlast", 0),
        Jars = source.Numbers("JarCounter", 0),
        CounterObjects = source.Numbers("counterObj", 0),
        BigCounterObjects = source.Numbers("counterBigObj", 0),
        IceCreamFillers = source.Numbers("IceCreamFillerInterval", 0),
        PartyPacks = source.Numbers("Partypack", 0),
        MultiMatches = source.Numbers("MultiMatch", 0),
        PowerChargers = source.Numbers("powerChargerCounters", 0),
        PowerChargerPowers = source.Numbers("powerChargerPowers", 1, 4),
    };

    internal void Write(LevelTarget target, LevelDocument level)
    {
        target.Number("BombCounter", Bomb);
        target.Number("posBugMove", PositiveBugMoves);
        target.Number("negBugMove", NegativeBugMoves);
        target.Number("RockCounter", Rock);
        Needed(CounterNeed.ColorBlast, ColorBlasts);
        Needed(CounterNeed.Jar, Jars);
        Needed(CounterNeed.CounterObject, CounterObjects);
        Needed(CounterNeed.BigCounterObject, BigCounterObjects);
        Needed(CounterNeed.Filler, IceCreamFillers);
        target.List("Partypack", PartyPacks);
        target.List("MultiMatch", MultiMatches);
        target.List("powerChargerCounters", PowerChargers);
        target.List("powerChargerPowers", PowerChargerPowers);
        target.Number("TimeAddValue", AddedTime);
        target.Number("MoveAddValue", AddedMoves);

        // A list that the level needs is written even when it is empty.
        void Needed(CounterNeed need, IReadOnlyList<int> counts)
        {
            if (counts.Count > 0 || need.IsIn(level))
                target.Text(need.Element, LevelTarget.Join(counts));
        }
    }
}
