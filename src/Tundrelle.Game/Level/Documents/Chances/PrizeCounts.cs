namespace Tundrelle.Game.Level.Documents;

/// <summary>The counts of candies that surprises make. Each list has a count for candies of any colour and one for each colour.</summary>
public sealed record PrizeCounts
{
    private static readonly string[] s_colors = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    public IReadOnlyList<int?> Moves { get; init; } = [];
    public IReadOnlyList<int?> Hits { get; init; } = [];
    public IReadOnlyList<int?> Gifts { get; init; } = [];
    public IReadOnlyList<int?> Times { get; init; } = [];
    public IReadOnlyList<int?> Locks { get; init; } = [];
    public int? PartyPack { get; init; }
    public int? FrogMoves { get; init; }

    internal static PrizeCounts Read(LevelSource source) => new()
    {
        Moves = ReadColors(source, "MoveCount"),
        Hits = ReadColors(source, "HcCount"),
        Gifts = ReadColors(source, "GiftCount"),
        Times = ReadColors(source, "TimeCount"),
        Locks = ReadColors(source, "LockCount"),
        PartyPack = source.Number("partypackCount"),
        FrogMoves = source.Number("frogMoveCount"),
    };

    internal void Write(LevelTarget target)
    {
        WriteColors(target, "MoveCount", Moves);
        WriteColors(target, "HcCount", Hits);
        target.Number("partypackCount", PartyPack);
        WriteColors(target, "GiftCount", Gifts);
        WriteColors(target, "TimeCount", Times);
        target.Number("frogMoveCount", FrogMoves);
        WriteColors(target, "LockCount", Locks);
    }

    private static IReadOnlyList<int?> ReadColors(LevelSource source, string family)
    {
        int?[] counts = Array.ConvertAll(s_colors, color => source.Number(color + family));
        return counts.Any(count => count is not null) ? counts : [];
    }

    private static void WriteColors(LevelTarget target, string family, IReadOnlyList<int?> counts)
    {
        for (int color = 0; color < counts.Count; color++)
            target.Number(s_colors[color] + family, counts[color]);
    }
}
