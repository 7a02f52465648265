namespace Tundrelle.Game.Level.Documents;

/// <summary>The diamonds of a level: their counts and the columns by which they enter and leave.</summary>
public sealed record Diamonds
{
    private const char NextDiamond = '@';
    private static readonly string[] s_colors = ["Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"];

    /// <summary>The counts of each diamond on the board, in board order.</summary>
    public IReadOnlyList<IReadOnlyList<int>> OnBoard { get; init; } = [];

    /// <summary>The entry columns of each of the seven colours; an empty list means every column.</summary>
    public IReadOnlyList<IReadOnlyList<int>> Entries { get; init; } = [.. s_colors.Select(_ => Array.Empty<int>())];

    public IReadOnlyList<int> Exits { get; init; } = [];

    internal static Diamonds Read(LevelSource source) => new()
    {
        OnBoard = [.. source.Items("ColorDiamond", NextDiamond).Select(counts => source.Numbers("ColorDiamond", counts, ','))],
        Entries = [.. s_colors.Select(color => source.BoardColumns(color + "DiamondEntryCol"))],
        Exits = source.BoardColumns("ColorDiamondExitCol"),
    };

    /// <param name="isNeeded">The level has diamonds, so the element is written even without counts.</param>
    internal void Write(LevelTarget target, bool isNeeded)
    {
        for (int color = 0; color < Entries.Count; color++)
            target.List(s_colors[color] + "DiamondEntryCol", Entries[color]);
        if (OnBoard.Count > 0 || isNeeded)
            target.Text("ColorDiamond", LevelTarget.Join(OnBoard.Select(counts => LevelTarget.Join(counts)), NextDiamond));
        target.List("ColorDiamondExitCol", Exits);
    }
}
