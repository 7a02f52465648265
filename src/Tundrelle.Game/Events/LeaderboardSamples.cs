using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Events;

/// <summary>Made-up players and prizes for leaderboard templates that are shown alone. The game itself never uses them.</summary>
public static class LeaderboardSamples
{
    private static readonly string[] s_names =
    [
        "Pistachio Pia", "Maximiliana von Waffelstein-Hörnchen", "Bo", "Sundae Sam", "<b>Sprinkles</b>", "Frosty Fern", "Toffee Tom", "アイスだいすき",
        "Minty", "4e5f-ef0123456789", "Cocoa Kim", "Berry Ben", "Wafer Wren", "Nougat Noor", "Lemon Lou", "Fudge Finn", "Cherry Cho", "Scoop",
    ];

    internal static readonly IReadOnlyList<RewardDetails> Prize =
        [new(GameRewardType.Coin, 500), new(GameRewardType.hammer, 2), new(GameRewardType.InfiniteLife, 3)];

    /// <summary>A full list with ties, long names and large scores; the player is at the given index.</summary>
    internal static List<Standing> Rows(int own = 8)
        => [.. Ranks.Sort(Enumerable.Range(0, s_names.Length), ScoreAt)
            .Select(row => new Standing(row.Rank, s_names[row.Player], ScoreAt(row.Player), row.Player == own))];

    public static void Fill(SceneObject template, string path)
    {
        if (!path.Contains("Parts/Leaderboards/", StringComparison.Ordinal))
            return;
        template.Get<PrizeRow>()?.Show(Prize);
        template.Get<WinnerStage>()?.Show(1, 12_480, Prize);
        template.Get<LeaderboardRow>()?.Show(Rows()[0]);
        if (template.GetBelow<Leaderboard>() is { } board)
        {
            board.Show(Rows(own: 2));
            board.ClimbFrom(12);
        }
    }

    private static int ScoreAt(int index) => index switch { 0 => 1_284_500, 4 or 5 => 9_120, _ => 52_000 / (index + 1) };
}
