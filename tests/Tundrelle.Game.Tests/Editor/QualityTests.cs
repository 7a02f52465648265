using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Quality;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Ui.Helpers;

namespace Tundrelle.Game.Tests.Editor;

public class QualityTests
{
    private readonly World _world = new(new WorldOptions { Content = TestContent.All });
    private readonly TestGui _gui;

    public QualityTests()
    {
        GameStart.Begin(_world, new StartOptions(Screen: "QualityPanels"));
        _gui = new TestGui(_world);
        _gui.Pass();
    }

    [Fact]
    public void The_popup_has_all_lines_and_each_percentage_its_own_counters()
    {
        foreach (var (key, count) in new[] { ("RescueShowCount", 8), ("RescueSpinUsed", 1), ("TotalPowersUsed", 3), ("TotalCompletedLevelsForPowers", 4), ("BoostPowersUsed", 2) })
            _world.Preferences.SetInt(key, count);
        _gui.Pass();
        string[] lines = _gui.Texts.Split('\n')[1..];
        Assert.Equal((74, 14, 21), (lines.Length, lines.Count(static line => line.Contains("::")), lines.Count(static line => line.EndsWith('%'))));
        Assert.Superset(new HashSet<string> { "RescueSpinP : 12 %", "RescueFreeSpinP : 0 %", "PowerPerLevelP : 75 %", "BoostPowerP : 0 %" }, lines.ToHashSet());
    }

    /// <param name="coins">Null when none are left.</param>
    [Theory]
    [InlineData("Coins", "-50", -50, 0)]
    [InlineData("Coins", "-999999", null, 0)]
    [InlineData("Coins", "many", 0, 0)]
    [InlineData("Lives", "-3", 0, -1)]
    [InlineData("Lives", "2", 0, 2)]
    public void The_fields_change_coins_and_lives_and_close_the_popup(string field, string text, int? coins, int lives)
    {
        UserProfile.AddCurrency(100, GoldType.Free);
        for (int life = 0; life < 3; life++)
            LifeController.instance.ReduceLife();
        int before = UserProfile.CurrencyBalance;
        _gui.Type(field, text);
        _gui.Click($"Add {field}");
        Assert.Equal((before + coins ?? 0, 2 + lives, false), (UserProfile.CurrencyBalance, LifeController.instance.livesCount, _gui.Has(field)));
    }

    [Fact]
    public void A_toast_shows_only_for_testers_and_removes_itself()
    {
        _world.Preferences.SetInt("RescueShowCount", 4);
        GameProcess.CountRescue(Game.Services.UserProperty.ACC_RescueCoinP);
        Assert.Equal("RescueCoinUsed : 1\n RescueTotalUsedPercent : 25%\n RescueCoinPercent : 25%", _world.FindComponent<TestToast>()!.message!.Text);
        _world.Run(3.2);
        Constants.AccurcyTesting = false;
        UserProfile.CallTestToast("RescueShowCount");
        Assert.Null(_world.FindComponent<TestToast>());
    }

    [Fact]
    public void The_event_panel_chooses_the_set_of_the_running_tournament()
    {
        Assert.SkipUnless(LevelEventLoader.IsDevelopmentBuild, "A release build has no such panel.");
        NowPlaying.Tournament = new LevelTournamentRun(5, 7, 7);
        _gui.Type("Event part", "3");
        _gui.Type("Slot", "");
        Assert.Equal((3, 1), (NowPlaying.Tournament.PartId, NowPlaying.Tournament.SlotId));
    }

    [Theory]
    [InlineData("Level-1.xml", 1)]
    [InlineData("Level-40_SPL.xml", 2)]
    [InlineData("Level-41.xml", 3)]
    [InlineData("Level-41_SP.xml", null)]
    [InlineData("Level-0.xml", null)]
    [InlineData("notes.xml", null)]
    public void Levels_are_grouped_by_twenties(string file, int? group) => Assert.Equal(group, LevelParser.GroupOf(file));
}
