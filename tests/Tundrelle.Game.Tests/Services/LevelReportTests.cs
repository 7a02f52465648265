using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Screens.Hud;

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
            "level_start: level_name=Level_1", "CurrentScreen: LevelComplete", "a0_tutorial_level_end: Level=Level-1", "level_end: level_name=Level_1");
        Assert.DoesNotContain("tutorial_complete", _reports);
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
    [InlineData(false, "level_failed: level_name=Level_1")]
    public void Only_the_first_answer_to_a_rescue_offer_is_reported(bool isTaken, string report)
    {
        Start();
        _reports.Clear();
        LevelScreen.Hud.OnGameRescueFinished(isTaken, false);
        LevelScreen.Hud.OnGameRescueFinished(!isTaken, false);
        Assert.Equal([report], _reports);
    }

    private LevelScreen Start(int? level = null) => new(level: level, addFeature: () => _reports = new RecordedReports());

    private void AssertReported(params string[] inOrder) => Assert.Equal(inOrder, _reports.Where(inOrder.Contains));
}
