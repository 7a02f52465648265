namespace Tundrelle.Game.Level.Documents;

/// <summary>Something that falls in from the top besides plain candies.</summary>
/// <param name="Kind">An id from the numbering of top entries, which differs from that of candies on the board.</param>
/// <param name="Count">How many come in all.</param>
/// <param name="Intervals">The moves between two arrivals, used in turn; the last one repeats.</param>
public sealed record TopEntry(int Kind, int Count, IReadOnlyList<int> Intervals)
{
    public const int LastOfFirstKinds = 99;

    private const int FirstDiamond = 54;
    private const int LastDiamond = 60;
    private const char NextCount = '/';
    private const char NextDiamond = '@';
    private const char NextDiamondCount = '-';

    /// <summary>
    /// The counts that the arriving objects carry, or how many arrive together, used in turn; the last one repeats.
    /// Empty when the level leaves them to the game.
    /// </summary>
    public IReadOnlyList<int> Counters { get; init; } = [];

    /// <summary>The counts of each arriving diamond in turn, instead of <see cref="Counters"/>.</summary>
    public IReadOnlyList<IReadOnlyList<int>> Diamonds { get; init; } = [];

    public bool IsDiamond => Kind is >= FirstDiamond and <= LastDiamond;

    /// <summary>Whether the kind has an item in the level's list of counters at all. All later kinds have one.</summary>
    public bool HasCounter => Kind is 2 or 8 or (>= 11 and <= 39) or 44 or (>= 52 and <= 70) or (>= 79 and <= 96) or 98 or > LastOfFirstKinds;

    internal static IReadOnlyList<TopEntry> ReadAll(LevelSource source)
    {
        if (source.Group("FromTop") is not { } group)
            return [];
        var kinds = group.RequiredNumbers("No", 0);
        var counts = group.Partner("No", kinds.Count, "Counts", group.RequiredNumbers("Counts"));
        var intervals = group.Partner("No", kinds.Count, "Interval", group.Items("Interval"));
        var counters = new Queue<string>(group.Items("Counter"));

        var entries = new TopEntry[kinds.Count];
        for (int i = 0; i < entries.Length; i++)
        {
            entries[i] = new(kinds[i], counts[i], group.Numbers("Interval", intervals[i], NextCount));
            if (entries[i].HasCounter && counters.TryDequeue(out string? counter))
                entries[i] = entries[i].WithCounter(group, counter);
        }
        return entries;
    }

    internal static void WriteAll(LevelTarget target, IReadOnlyList<TopEntry> entries)
    {
        if (entries.Count == 0)
            return;
        var group = target.Group("FromTop");
        group.List("No", entries.Select(entry => entry.Kind));
        group.List("Counts", entries.Select(entry => entry.Count));
        group.List("Interval", entries.Select(entry => LevelTarget.Join(entry.Intervals, NextCount)));
        group.SparseList("Counter", entries.Where(entry => entry.HasCounter).Select(entry => entry.CounterText()));
    }

    private TopEntry WithCounter(LevelSource group, string text)
    {
        if (text.Length == 0)
            return this;
        if (!IsDiamond)
            return this with { Counters = group.Numbers("Counter", text, NextCount) };
        return this with { Diamonds = Array.ConvertAll(text.Split(NextDiamond), counts => group.Numbers("Counter", counts, NextDiamondCount)) };
    }

    private string CounterText() => IsDiamond
        ? LevelTarget.Join(Diamonds.Select(counts => LevelTarget.Join(counts, NextDiamondCount)), NextDiamond)
        : LevelTarget.Join(Counters, NextCount);
}
