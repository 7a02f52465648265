using System.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Profile;

namespace Tundrelle.Game.Tests.Services;

public class AnalyticsTests
{
    private static Analytics Analytics => FirebaseController.analytics;

    [Fact]
    public void Reports_reach_the_local_log_only_after_the_start_delay()
    {
        var game = new ProfileWorld();
        FirebaseController.Instance.Begin(game.Profile);
        game.World.Run(2.4);
        Analytics.LogEvent("early");
        FirebaseController.Instance.LogCrashlyticsLogs("early");
        game.World.Run(0.2);
        Analytics.LogSpecurrencyForPowers(2, 9);
        Analytics.LogSpecurrencyForPowers(3, 9);
        FirebaseController.Instance.LogCrashlyticsCustomKeys("Key", "two\nlines");
        FirebaseController.Instance.LogCrashlyticsCustomKeys("Empty", "");
        game.World.Run(2);
        game.World.Quit();
        Assert.Equal(
            ["Event spend_virtual_currency: currency=Coin, item_name=Scoop, value=9", "CrashKey Key: two lines",
                "UserProperty Ads_UserType: Personalize", "UserProperty GDPR_UserType: NonGDPRUser"],
            LogLines(game.World).Select(static line => line.Split(' ', 2)[1]));
    }

    [Fact]
    public void The_log_keeps_its_newest_lines_whole_and_stays_within_its_size()
    {
        var world = new World();
        foreach (int run in new[] { 1, 2 })
        {
            var log = new AnalyticsLog(world);
            for (int i = 0; i < (run == 1 ? 5000 : 3); i++)
                log.Write(new Report(ReportKind.Event, $"é_{run}_{i}"));
            log.Save();
        }
        string[] lines = LogLines(world);
        Assert.InRange(world.Store.Read(AnalyticsLog.FileName)!.Length, AnalyticsLog.LargestSize - 100, AnalyticsLog.LargestSize);
        Assert.StartsWith("2026-01-01T00:00:00Z Event é_1_", lines[0]);
        Assert.EndsWith("é_1_4999", lines[^4]);
        Assert.EndsWith("é_2_2", lines[^1]);
    }

    [Fact]
    public void Events_that_are_sent_once_are_not_used_up_while_reports_are_dropped()
    {
        _ = new World();
        Analytics.BeginTutorial();
        Analytics.LogLevelStart(5);
        var reports = new RecordedReports();
        for (int round = 0; round < 2; round++)
        {
            Analytics.EndTutorial();
            Analytics.BeginTutorial();
            Analytics.LogLevelStart(5);
            Analytics.LogLevelStart(6);
        }
        Assert.Equal(
            ["tutorial_begin", "a0_tutorial_level_start: Level=Level-5", "CurrentLevel: 5", "level_start: level_name=Level_5",
                "CurrentLevel: 6", "level_start: level_name=Level_6", "tutorial_complete"],
            reports);
    }

    [Fact]
    public void Watched_videos_are_averaged_over_the_sessions_of_14_days()
    {
        var store = new World().Store;
        string Session(int day, int videos)
        {
            var world = new World(new() { Store = store, Clock = () => new DateTime(2026, 3, day) });
            _ = SessionManager.instance;
            var reports = new RecordedReports();
            Analytics.Firebase_SetuserAdwatchCount(false);
            for (int i = 0; i < videos; i++)
                Analytics.Firebase_SetuserAdwatchCount(true);
            world.Quit();
            return reports[^1];
        }
        Assert.Equal(["AdWatcher: 6", "AdWatcher: 3", "AdWatcher: 1"], [Session(1, 6), Session(14, 0), Session(15, 1)]);
    }

    [Fact]
    public void Running_events_are_named_in_a_fixed_order()
    {
        _ = new World();
        FirebaseController.Instance.AddEventSource(static () => RunningEvents.Gift | RunningEvents.Star);
        FirebaseController.Instance.AddEventSource(static () => RunningEvents.Trophy);
        Assert.Equal("rescue_trophy_star_gift", FirebaseController.Instance.CurrentRunningTournaments("rescue"));
        Assert.Equal("rescue_level10_star", FirebaseController.Instance.CurrentRunningTournaments_LevelEvent("rescue"));
    }

    private static string[] LogLines(World world) => Encoding.UTF8.GetString(world.Store.Read(AnalyticsLog.FileName)!).TrimEnd('\n').Split('\n');
}
