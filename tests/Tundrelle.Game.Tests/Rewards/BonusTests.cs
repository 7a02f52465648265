using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Rewards.Daily;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Rewards;

public class BonusTests
{
    private static MegaBonusManager Bonus => MegaBonusManager.instance;

    [Fact]
    public void The_daily_bonus_survives_the_back_key_and_a_restart_and_is_paid_with_the_press()
    {
        var player = new ReturningPlayer();
        player.Restart(hours: 23.9);
        Assert.False(Bonus.ShowDailyBonus);

        player.Restart(hours: 0.1);
        player.WaitFor("DailyRewards");
        player.Game.PressBack();
        player.Game.World.Run(3);
        Assert.Equal("MainMenu", StartedGame.Top);

        player.Restart();
        player.WaitFor("DailyRewards");
        var popup = StackManager.instance.PeekScreen()!.Get<DailyRewards>()!;
        popup.OnBoxpressed(2);
        popup.OnBoxpressed(3);
        player.Game.World.Step();

        player.Restart(hours: 0.9);
        Assert.False(Bonus.ShowDailyBonus);
        Assert.True(LifeController.instance.HasInfiniteLives);
        player.Restart(hours: 0.2);
        Assert.False(LifeController.instance.HasInfiniteLives);
    }

    [Fact]
    public void A_clock_that_was_two_years_ahead_for_a_day_holds_no_bonus_back()
    {
        const double aheadHours = 2 * 365 * 24;
        var player = new ReturningPlayer();
        player.Restart(hours: aheadHours);
        player.Game.World.Preferences.SetInt("DailyBonusDue", 0);
        player.Game.World.Step();

        player.Restart(hours: 24 - aheadHours);
        Assert.False(Bonus.ShowDailyBonus);
        player.Restart(hours: 24);
        Assert.True(Bonus.ShowDailyBonus);
    }

    [Fact]
    public void A_bonus_that_falls_due_while_the_game_runs_opens_at_the_next_map_entry()
    {
        var player = new ReturningPlayer();
        player.Now = player.Now.AddDays(1);
        player.ToMap();
        player.WaitFor("DailyRewards");
        player.Game.Click("btn-box-4");
        player.Game.World.Run(0.5);
        player.Game.Click("btn-ok");
        player.Game.World.Run(3);
        Assert.Equal("EpisodeScreen", StartedGame.Top);
    }

    [Theory]
    [InlineData(7, 10)]
    [InlineData(8, 30)]
    [InlineData(17, 82)]
    [InlineData(28, 100)]
    public void The_daily_draw_holds_only_unlocked_powers(int level, int lots)
    {
        _ = new ReturningPlayer(level);
        PowerFlags.Refresh();
        Assert.Equal(lots, DailyPrizes.Lots().Count);
    }

    [Fact]
    public void A_mega_gift_outlives_a_kill_and_pays_its_unlocked_powers_once()
    {
        var player = new ReturningPlayer(level: 9);
        int before = ReturningPlayer.PowersOwned;
        int rainbows = UserProfile.instance!.GetPowerCount(PowerId.Rainbow);
        OpenMegaBonus(player, hours: 71);
        Assert.Null(player.Game.World.Find("btn-claim"));

        OpenMegaBonus(player, hours: 1);
        OpenMegaBonus(player, hours: 0);
        player.Game.Click("btn-claim");
        OpenMegaBonus(player, hours: 0);

        Assert.Null(player.Game.World.Find("btn-claim"));
        Assert.NotNull(player.Game.World.Find("CheckMark"));
        Assert.Equal((before + 1, rainbows + 1), (ReturningPlayer.PowersOwned, UserProfile.instance!.GetPowerCount(PowerId.Rainbow)));
        Assert.Equal(4 * 86400, Bonus.TimeDiffernce());
    }

    [Fact]
    public void The_back_key_gives_up_a_mega_gift_and_a_missed_one_is_crossed_out()
    {
        var player = new ReturningPlayer(level: 9);
        int before = ReturningPlayer.PowersOwned;
        OpenMegaBonus(player, hours: 8 * 24);
        Assert.Equal(7, Bonus.CurrentMegaBonus);
        Assert.NotNull(player.Game.World.Find("cross"));
        player.Game.PressBack();
        Assert.False(Bonus.ShowMegaBonus);
        Assert.Equal(before, ReturningPlayer.PowersOwned);
    }

    [Fact]
    public void A_first_launch_with_the_clock_ahead_does_not_hold_the_milestones_back()
    {
        var player = new ReturningPlayer();
        player.Now = player.Now.AddYears(1);
        player.Restart(store: new MemoryStore());
        player.Now = player.Now.AddYears(-1);
        player.Restart();
        Assert.InRange(Bonus.TimeDiffernce(), 1, 3 * 86400);
        player.Restart(hours: 72);
        Assert.True(Bonus.ShowMegaBonus);
    }

    [Fact]
    public void A_gift_claimed_with_the_clock_ahead_leaves_those_before_it_for_their_days()
    {
        var player = new ReturningPlayer(level: 9);
        OpenMegaBonus(player, hours: 40 * 24);
        player.Game.Click("btn-claim");
        OpenMegaBonus(player, hours: -39 * 24);
        Assert.Null(player.Game.World.Find("btn-claim"));
        Assert.Equal(2 * 86400, Bonus.TimeDiffernce());

        foreach (int days in (int[])[2, 4, 7])
        {
            OpenMegaBonus(player, hours: days * 24);
            player.Game.Click("btn-claim");
        }
        OpenMegaBonus(player, hours: 14 * 24);
        Assert.Null(player.Game.World.Find("btn-claim"));
        Assert.NotNull(player.Game.World.Find("txt-done"));
    }

    private static void OpenMegaBonus(ReturningPlayer player, double hours)
    {
        player.Restart(hours);
        player.Game.World.Preferences.Delete("DailyBonusDue");
        if (StartedGame.Top == "DailyRewards")
            player.Game.PressBack();
        player.ToMap();
        player.Game.Click("btn-bonus");
        player.WaitFor("MegaBonus");
        player.Game.World.Run(0.5);
    }
}
