namespace Tundrelle.Game.Ads.House.Catalogue;

/// <summary>What a comma-separated list of promoted games says. docs/house-ads.md has its columns.</summary>
/// <param name="Games">Those of this platform in file order, each id once.</param>
/// <param name="Parent">The general tab in priority order.</param>
/// <param name="Child">The children's tab in priority order.</param>
internal sealed record GameList(IReadOnlyList<SpotAdDetails> Games, IReadOnlyList<SpotAdDetails> Parent, IReadOnlyList<SpotAdDetails> Child, string? Campaign)
{
    private const int LeastColumns = 11;
    private const int PriorityColumn = 7;

    /// <summary>Limits the downloads and the objects that one list can cause.</summary>
    private const int MostInTab = 100;

    public static GameList Empty { get; } = new([], [], [], null);

    /// <summary>The operator's list. Its row for this game holds the two priority lists and the campaign.</summary>
    public static GameList Read(string text)
    {
        var rows = Rows(text, hasPriorities: true);
        var games = ForThisPlatform(rows);
        var own = rows.LastOrDefault(static row => row.PackageName == HouseAdSettings.ApplicationIdentifier);
        var byId = games.Where(static game => !game.IsOwnGame && !game.GameId.Any(char.IsLower)).ToDictionary(static game => game.GameId);
        return new(games, Tab(own?.GameDispalyPriorityParent), Tab(own?.GameDispalyPriorityChild), own?.ReferalShuffix);

        SpotAdDetails[] Tab(string? ids) => [.. (ids ?? "").Split(';').Distinct().Where(byId.ContainsKey).Take(MostInTab).Select(id => byId[id])];
    }

    /// <summary>The list that ships with the game. It has no priority columns, and its last row gives the campaign.</summary>
    public static GameList ReadBuiltIn(string text)
    {
        var rows = Rows(text, hasPriorities: false);
        return Empty with { Games = ForThisPlatform(rows.Where(static row => !row.IsOwnGame)), Campaign = rows.LastOrDefault()?.ReferalShuffix };
    }

    private static SpotAdDetails[] ForThisPlatform(IEnumerable<SpotAdDetails> rows)
        => [.. rows.Where(static row => row.GameId.Length > 0 && row.Plateform.Contains("GOOGLE")).DistinctBy(static row => row.GameId)];

    private static List<SpotAdDetails> Rows(string text, bool hasPriorities) =>
    [
        .. from line in text.Split('\n').Skip(1)
           let columns = line.TrimEnd('\r').Split(',')
           where columns.Length >= LeastColumns
           select RowOf(hasPriorities ? columns : [.. columns[..PriorityColumn], "", "", .. columns[PriorityColumn..]]),
    ];

    private static SpotAdDetails RowOf(string[] columns) => new()
    {
        GameId = columns[0].Trim(),
        GameName = columns[1],
        IconName = columns[2],
        BannerName = columns[3],
        IOSAppId = columns[4].Trim(),
        WindowAppId = columns[5].Trim(),
        PackageName = columns[6].Trim(),
        GameDispalyPriorityParent = columns[7],
        GameDispalyPriorityChild = columns[8],
        Plateform = columns[9].ToUpperInvariant(),
        GameType = columns[10].ToUpperInvariant(),
        ReferalShuffix = columns.ElementAtOrDefault(11)?.ToUpperInvariant() ?? "",
        UpdateDateAndTime = columns.ElementAtOrDefault(18)?.Trim() ?? "",
    };
}
