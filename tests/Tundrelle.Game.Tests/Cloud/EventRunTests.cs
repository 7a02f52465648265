using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Tests.Cloud;

public class EventRunTests
{
    private static readonly OperatorCalendar s_calendar = OperatorCalendar.Of(ShippedContent.All)!;
    private static readonly DateTime s_now = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestServer _server = new();

    [Theory]
    [InlineData(-1, 0, "")]
    [InlineData(0, 0, "1 Blast")]
    [InlineData(3, 0, "")]
    [InlineData(2, 6, "1 Blast, 2 Star, 3 Blast")]
    [InlineData(401, 0, "101 Blast")]
    public void Runs_are_numbered_by_their_period_and_take_turns(int fromHour, int hours, string expected)
    {
        var series = new RunSeries(Schema.LeagueRuns, s_now, TimeSpan.FromHours(4), TimeSpan.FromHours(3), [new() { ["TournamentName"] = "Blast" }, new() { ["TournamentName"] = "Star" }]);
        var rows = series.RowsBetween(s_now.AddHours(fromHour), s_now.AddHours(fromHour + hours));
        Assert.Equal(expected, string.Join(", ", rows.Select(static row => $"{row["Id"]} {row["TournamentName"]}")));
    }

    [Fact]
    public void The_embedded_back_end_follows_the_calendar_and_keeps_ended_runs_with_their_counters()
    {
        var series = s_calendar.Series.Single(static series => series.Table == Schema.GiftEvents);
        var device = new Device(null, now: series.First.AddHours(1));
        Assert.Equal(1, device.Answer<Answer<EpisodeLevelEventDetails?>>(static (cloud, then) => cloud.GetGiftEventDetails(then)).Value!.Id);
        device.Cloud.UpdateGiftEventUserCount(1);
        device.Cloud.UpdateGiftEventUserCount(77);
        device.World.Preferences.SetInt("CompletedGifts", 2);
        Assert.Equal(RequestStatus.Success, device.Answer<RequestStatus>(static (cloud, then) => cloud.UpdateGiftEventCompleteUser(1, then)));
        Assert.Equal(0, device.World.Preferences.GetInt("CompletedGifts"));

        device = device.Restart(null, series.First + series.Period);
        var tables = CloudLink.Current.BackEnd.Tables;
        Assert.Equal([(1, 1, 1), (2, 0, 0)], tables.Scan(Schema.GiftEvents).Value.Select(static row => (row.Int("Id"), row.Int("TotalUsers"), row.Int("Gifts_2_Completed"))));
        Assert.NotNull(tables.Get(Schema.StarPrizes, Schema.StarPrizes.Key("Ruby", 10)).Value);
    }

    [Fact]
    public void Filling_and_scheduling_again_writes_only_what_is_missing()
    {
        Assert.True(OperatorRows.FillStanding(_server.Tables, s_calendar) > 100);
        int firstWeek = OperatorRows.Schedule(_server.Tables, s_calendar, s_now, s_now.AddDays(7));
        int later = OperatorRows.Schedule(_server.Tables, s_calendar, s_now, s_now.AddDays(14));

        Assert.Equal(0, OperatorRows.FillStanding(_server.Tables, s_calendar));
        Assert.Equal(s_calendar.Series.Sum(static series => series.RowsBetween(s_now, s_now.AddDays(14)).Count()), firstWeek + later);
    }

    [Theory]
    [InlineData("league", "", "", true)]
    [InlineData("league", "GoogleExcludeVersions", "1.0, 1.8.8", false)]
    [InlineData("league", "GoogleExcludeVersions", "11.8.8", true)]
    [InlineData("league", "UserCount", "10", false)]
    [InlineData("league", "EndDate", "2026-05-01 14:00:00", false)]
    [InlineData("league", "EndDate", "never", false)]
    [InlineData("league", "StartDate", "2026-05-01 12:00:01", false)]
    [InlineData("league", "TournamentName", "Blast", false)]
    [InlineData("league", "second", "", false)]
    [InlineData("season", "second", "", true)]
    [InlineData("season", "SloatLimit", "0", false)]
    [InlineData("season", "UserCount", "10", false)]
    [InlineData("level", "EndDate", "2026-05-01 12:00:01", true)]
    [InlineData("level", "EndDate", "2026-05-01 12:00:00", false)]
    [InlineData("trophy", "EndDate", "2026-05-01 14:00:00", true)]
    [InlineData("trophy", "UptoLevels", "1", false)]
    [InlineData("gift", "EndDate", "2026-05-01 13:59:59", false)]
    [InlineData("gift", "GoogleExcludeVersions", "1.8.8", false)]
    public void A_run_is_found_only_when_the_player_may_join_it(string kind, string attribute, string value, bool isFound)
    {
        var table = kind switch { "league" => Schema.LeagueRuns, "season" => Schema.Seasons, "level" => Schema.LevelEvents, "trophy" => Schema.TrophyEvents, _ => Schema.GiftEvents };
        var row = new Row { ["TournamentName"] = "Star", ["StartDate"] = "2026-05-01 12:00:00", ["EndDate"] = "2026-05-02 00:00:00", ["UserCount"] = 9, ["UserLimit"] = 10, ["SloatLimit"] = 5 };
        foreach (Value id in Enumerable.Range(1, attribute == "second" ? 2 : 1).Select(static id => (decimal)id))
            _server.Tables.Put(table, row.With(new() { [table.Hash.Name] = table.Hash.IsNumber ? id : id.Text, [attribute] = value }));
        var device = new Device(_server.BackEnd(), now: s_now);
        UserProfile.lastUnlokedLevel = UserProfile.TotalLevels;

        Assert.Equal(isFound, device.Answer<bool>((cloud, then) =>
        {
            void Found<T>(Answer<T> run) => then(run.Value is not null);
            Action search = kind switch
            {
                "league" => () => cloud.GetLeaderBoardTournamentDetails(Found),
                "season" => () => cloud.GetCandyTournamentDetails(Found),
                "level" => () => cloud.GetLevelTournamentDetails(Found),
                "trophy" => () => cloud.GetTrophyTournamentDetails(Found),
                _ => () => cloud.GetGiftEventDetails(Found),
            };
            search();
        }));
    }

    [Fact]
    public void Offline_a_search_fails_and_a_report_stays_due()
    {
        var device = new Device(_server.BackEnd());
        _server.IsReachable = false;
        device.World.Preferences.SetInt("LevelTournamentCompleted", 1);

        Assert.False(device.Profile.isInternetAvailable());
        Assert.Equal(Outcome.Failed, device.Answer<Answer<LeaderBoardTournamentDetails?>>(static (cloud, then) => cloud.GetLeaderBoardTournamentDetails(then)).Outcome);
        Assert.Equal(RequestStatus.Exception, device.Answer<RequestStatus>(static (cloud, then) => cloud.UpdateLevelTournamentCompleteUser(3, then)));
        Assert.Equal(1, device.World.Preferences.GetInt("LevelTournamentCompleted"));
    }

    [Fact]
    public void Reward_items_give_counts_and_minutes() => Assert.Equal<RewardDetails>(
        [new(GameRewardType.Coin, 50), new(GameRewardType.hammer, 1), new(GameRewardType.InfiniteLife, 2), new(GameRewardType.InfiniteLife, 1, 15), new(GameRewardType.InfiniteLife, 1, 30)],
        DataBaseManager.GetRewardsList(["Coin_50", "hammer_x", "Gems_3", "2_1", "", "InfiniteLife_2", "InfiniteLife_0.25", "InfiniteLife_a.b"]));
}
