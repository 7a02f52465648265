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
    public void The_daily_bonus_is_paid_with_the_press_and_the_next_one_counts_from_the_start_that_found_it()
    {
        var player = new ReturningPlayer();
        player.Restart(hours: 19.9);
        Assert.False(Bonus.ShowDailyBonus);

        player.Restart(hours: 1);
        player.WaitFor("DailyRewards");
        var popup = StackManager.instance.PeekScreen()!.Get<DailyRewards>()!;
        popup.OnBoxpressed(2);
        popup.OnBoxpressed(3);
        player.Game.World.Step();

        player.Restart(hours: 0.9);
        Assert.True(LifeController.instance.HasInfiniteLives);
        player.Restart(hours: 0.2);
        Assert.False(LifeController.instance.HasInfiniteLives);
        player.Restart(hours: 18.8);
        Assert.False(Bonus.ShowDailyBonus);
        player.Restart(hours: 0.1);
        Assert.True(Bonus.ShowDailyBonus);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_daily_bonus_that_is_left_without_a_choice_or_not_seen_is_missed(bool isSeen)
    {
        var player = new ReturningPlayer();
        player.Restart(hours: 24);
        if (isSeen)
        {
            player.WaitFor("DailyRewards");
            player.Game.PressBack();
            player.Game.World.Run(3);
            player.ToMap();
            Assert.Equal("EpisodeScreen", StartedGame.Top);
        }
        player.Restart(hours: 19);
        Assert.Equal((false, 3600), (Bonus.ShowDailyBonus, Bonus.SecondsToDailyBonus));
        player.Restart(hours: 1);
        Assert.True(Bonus.ShowDailyBonus);
    }

    [Fact]
    public void A_bonus_that_falls_due_while_the_player_is_away_from_the_map_opens_there()
    {
        var player = new ReturningPlayer();
        player.ToMap();
        player.Now = player.Now.AddDays(1);
        player.Game.World.SetFocus(false);
        player.Game.World.SetFocus(true);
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

    private static void OpenMegaBonus(ReturningPlayer player, double hours)
    {
        player.Restart(hours);
        if (Bonus.ShowDailyBonus)
        {
            player.WaitFor("DailyRewards");
            player.Game.PressBack();
        }
        player.ToMap();
        player.Game.Click("btn-bonus");
        player.WaitFor("MegaBonus");
        player.Game.World.Run(0.5);
    }
}
