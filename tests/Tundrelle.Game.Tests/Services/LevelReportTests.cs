using System.Text;
using Tundrelle.Engine;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;

namespace Tundrelle.Game.Tests.Services;

/// <summary>What a level played through its windows tells analytics.</summary>
public class LevelReportTests
{
    private RecordedReports _reports = null!;

    [Fact]
    public void The_first_level_reports_its_start_and_its_win()
    {
        var screen = Start();
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        AssertReported(
            "AdWatcher: 0", "CurrentScreen: GamePlay", "tutorial_begin", "Tutorial_1_Level1_Start", "a0_tutorial_level_start: Level=Level-1",
            "level_start: level_name=Level_1", "Levelcomplete: 1", "CurrentScreen: LevelComplete",
            "a0_tutorial_level_end: Level=Level-1", "level_end: level_name=Level_1");
        Assert.DoesNotContain("tutorial_complete", _reports);
    }

    [Fact]
    public void A_level_that_opens_before_analytics_still_reports_its_start()
    {
        string log = LogAfter(new LevelScreen().World);
        Assert.All(["tutorial_begin", "Tutorial_1_Level1_Start", "level_start: level_name=Level_1"], report => Assert.Contains(report, log));
    }

    [Fact]
    public void A_level_that_ends_as_the_game_closes_reports_its_end()
    {
        var game = new StartedGame(unlock: 5).ToMenu();
        LevelLauncher.Play(5);
        Assert.True(game.World.RunUntil(static () => GameProcess.instance?.introDone == true, 30));
        LevelScreen.Win();
        Assert.Contains("level_end: level_name=Level_5", LogAfter(game.World));
    }

    [Fact]
    public void Winning_level_5_ends_the_tutorial()
    {
        var screen = Start(5);
        FirebaseController.analytics.BeginTutorial();
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        AssertReported("tutorial_complete", "level_end: level_name=Level_5");
    }

    [Theory]
    [InlineData(true, "a0_rescue_used: level_name=Level_1")]
    [InlineData(false, "a0_level_fail: level=1, level_name=Level_1")]
    public void Only_the_first_answer_to_a_rescue_offer_is_reported(bool isTaken, string report)
    {
        Start();
        _reports.Clear();
        LevelScreen.Hud.OnGameRescueFinished(isTaken, false);
        LevelScreen.Hud.OnGameRescueFinished(!isTaken, false);
        Assert.Equal([report], _reports);
    }

    [Theory]
    [InlineData("1,1", false, false, 0, 4)]
    [InlineData("2,9", false, false, 0, 3)]
    [InlineData("1,9", true, false, 0, 0)]
    [InlineData("1,9", false, true, 0, 4)]
    [InlineData("1,9", false, true, 1, 0)]
    public void Remote_values_decide_which_wins_count_as_won_without_a_video(string levels, bool combo, bool video, int videoCounts, int expected)
    {
        var screen = Start();
        FirebaseController.remoteConfig.movesreduce_lvlno_start_end = levels;
        FirebaseController.remoteConfig.movesreduce_gameplay_othervideo_consider = videoCounts;
        screen.World.Preferences.SetInt("LevelCompletedWithoutRewardedVideo", 3);
        (GameProcess.instance!.ComboPowerUsed, GameProcess.instance.OtherVideoWatched) = (combo, video);
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        Assert.Equal(expected, screen.World.Preferences.GetInt("LevelCompletedWithoutRewardedVideo"));
    }

    [Fact]
    public void A_loss_and_its_retry_report_the_shares_of_rescues_and_boosters_and_the_click()
    {
        var screen = Start();
        foreach (var (counter, value) in ((string, int)[])[("RescueShowCount", 2), ("RescueTotalUsed", 2), ("RescueCoinUsed", 1), ("BoostPowersUsed", 3), ("BoostOpenPlayedCount", 1)])
            screen.World.Preferences.SetInt(counter, value);
        UserProfile.instance!.haveUnlockPowerInBoost = true;
        LevelScreen.Lose();
        screen.WaitFor("LevelFail");
        screen.Click("btn-replay");
        screen.WaitForBoard();
        AssertReported("ACC_RescueTotalUsedP: 67", "ACC_RescueVideoP: 0", "ACC_RescueCoinP: 33", "LevelFail_btn-replay", "ACC_BoostPowerP: 150");
    }

    private static string LogAfter(World world)
    {
        world.Quit();
        return Encoding.UTF8.GetString(world.Store.Read(AnalyticsLog.FileName)!);
    }

    private LevelScreen Start(int? level = null) => new(level: level, addFeature: () => _reports = new RecordedReports());

    private void AssertReported(params string[] inOrder) => Assert.Equal(inOrder, _reports.Where(inOrder.Contains));
}
