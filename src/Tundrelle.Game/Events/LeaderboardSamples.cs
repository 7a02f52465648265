using System.Text.Json.Nodes;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Events.Leagues.Standings;
using Tundrelle.Game.Events.LevelBoard;
using Tundrelle.Game.Events.Outside;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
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
        if (path.Contains("Parts/Leaderboards/", StringComparison.Ordinal))
            FillPart(template);
        else if (path.Contains("/GameOn", StringComparison.Ordinal))
            FillOutsideTournament();
        else if (template.Get<LeaderBoardScreen>() is { } level)
            FillLevelBoard(level);
        else if (template.Get<SlotLeaderboard>() is LeagueLeaderboard or StarRanking)
            JoinLeague(template, path);
        else if (template.Get<LeagueWinner>() is not null)
            WinLeague(KindOf(path));
        else if (template.Get<RescueWarning>() is not null)
            LeaguePoints.Current.TournamentBlastCounter = 12.5f;
    }

    private static LeaderBoardTournaments KindOf(string path)
        => path.Contains("/Star", StringComparison.Ordinal) ? LeaderBoardTournaments.Star : LeaderBoardTournaments.Blast;

    private static void FillPart(SceneObject part)
    {
        part.Get<PrizeRow>()?.Show(Prize);
        part.GetBelow<WinnerStage>()?.Show(1, 12_480, Prize);
        part.Get<LeaderboardRow>()?.Show(Rows()[0]);
        if (part.GetBelow<Leaderboard>() is { } board)
        {
            board.Show(Rows(own: 2));
            board.ClimbFrom(12);
        }
    }

    /// <summary>The star league's window shows a player who is alone in the slot.</summary>
    private static void JoinLeague(SceneObject window, string path)
    {
        var others = Rows().Where(row => !row.IsOwn && window.Get<StarTournamentScreen>() is null)
            .Select(static row => new TournamentPlayersDetails(row.Name, row.Name, row.Score));
        LeagueSamples.Join(KindOf(path), players: 1).ShowSample(others, ScoreAt(11) + 1, TimeSpan.FromHours(30));
        window.GetBelow<ChangeLeagueIcon>()?.changeLeagueImage();
    }

    private static void WinLeague(LeaderBoardTournaments kind)
    {
        LeagueSamples.Join(kind, isOver: true);
        World.Current.Preferences.SetString($"League_{kind}_Rewards", string.Join(',', Prize.Select(static reward => $"{reward.Id}_{reward.Value}")));
    }

    private static void FillLevelBoard(LeaderBoardScreen screen)
    {
        screen.LevelDetails.LevelNo = UserProfile.CurrentLevel;
        var entries = Rows(own: 2).Select(static row => new LevelScoreDetails
        {
            uID = row.IsOwn ? UserProfile.uniqueId : row.Name,
            userName = row.Name,
            rank = row.Rank,
            score = row.Score,
        });
        screen.SetContainerPosition(entries, oldRank: 7, currentRank: 3);
    }

    private static void FillOutsideTournament()
    {
        var (model, now) = (GameOnController.Instance, World.Current.UtcNow);
        (model.StartTime, model.EndTime) = (now.AddHours(5), now.AddHours(53));
        (model.isGameOnTournamentRunning, model.isRealWorldPrize, model.GameOnCurrentRank) = (true, true, 1);
        model.RewardListData.AddRange(Prize);
        model.awardedPricesList.Add(new("1", 0, "", "", "", "", "A summer of free ice cream"));
        foreach (var (index, title) in new[] { "Ice cream voucher", "500 coins", "200 coins" }.Index())
        {
            model.prizeBundles.Add(new("", "", [title], index + 1, index + 1, title));
            model.prizeDetails.Add(new(0, "", null, title, "VENDOR", title));
        }
        World.Current.Preferences.SetInt(StoredKeys.GameOnTournamentUserRank, 7);
        var rows = Rows(own: 2).Select(static row => new JsonObject
        {
            [nameof(GameOnLeaderBoard.score)] = row.Score,
            [nameof(GameOnLeaderBoard.rank)] = row.Rank,
            [nameof(GameOnLeaderBoard.playerName)] = row.Name,
            [nameof(GameOnLeaderBoard.isCurrentPlayer)] = row.IsOwn,
        });
        string leaderboard = new JsonObject { ["leaderboard"] = new JsonArray([.. rows]) }.ToJsonString();
        model.RequestLeaderboard = answer => answer(leaderboard);
    }

    private static int ScoreAt(int index) => index switch { 0 => 1_284_500, 4 or 5 => 9_120, _ => 52_000 / (index + 1) };
}
