namespace Tundrelle.Game.Level.Documents;

/// <summary>The counts of candies that surprises make. Each list has a count for candies of any colour and one for each colour.</summary>
public sealed record PrizeCounts
{
    private static readonly string[] Colours = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    public IReadOnlyList<int?> Moves { get; init; } = [];
    public IReadOnlyList<int?> Hits { get; init; } = [];
    public IReadOnlyList<int?> Gifts { get; init; } = [];
    public IReadOnlyList<int?> Times { get; init; } = [];
    public IReadOnlyList<int?> Locks { get; init; } = [];
    public int? PartyPack { get; init; }
    public int? FrogMoves { get; init; }

    internal static PrizeCounts Read(LevelSource source) => new()
    {
        Moves = ReadColours(source, "MoveCount"),
        Hits = ReadColours(source, "HcCount"),
        Gifts = ReadColours(source, "GiftCount"),
        Times = ReadColours(source, "TimeCount"),
        Locks = ReadColours(source, "LockCount"),
        PartyPack = source.Number("partypackCount"),
        FrogMoves = source.Number("frogMoveCount"),
    };

    internal void Write(LevelTarget target)
    {
        WriteColours(target, "MoveCount", Moves);
        WriteColours(target, "HcCount", Hits);
        target.Number("partypackCount", PartyPack);
        WriteColours(target, "GiftCount", Gifts);
        WriteColours(target, "TimeCount", Times);
        target.Number("frogMoveCount", FrogMoves);
        WriteColours(target, "LockCount", Locks);
    }

    private static IReadOnlyList<int?> ReadColours(LevelSource source, string family)
    {
        var counts = Array.ConvertAll(Colours, colour => source.Number(colour + family));
        return counts.Any(count => count is not null) ? counts : [];
    }

    private static void WriteColours(LevelTarget target, string family, IReadOnlyList<int?> counts)
    {
        for (int colour = 0; colour < counts.Count; colour++)
            target.Number(Colours[colour] + family, counts[colour]);
    }
}
