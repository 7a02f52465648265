using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards.Gifts;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Rewards;

public class GiftEventTests
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.instance;

    private static int Markers => World.Current.Root.GetAllBelow<LevelGiftButton>().Count;

    [Fact]
    public void Winning_level_10_starts_the_event_and_winning_level_11_earns_the_first_box()
    {
        var game = new LevelScreen(level: 10);
        UserProfile.lastUnlokedLevel = 10;
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        Assert.True(Gifts.Slots is [11, >= 17 and <= 19, >= 25 and <= 27], Gifts.GiftEventLevels);
        Assert.Equal([2, 3, 5], Gifts.lstLevelGiftDetails.Select(static box => box.Rewards.Count));
        Assert.False(Gifts.doShowRewardScreen);

        game.World.Run(3);
        game.Click("btn-next");
        game.World.Run(3);
        game.WaitForBoard();
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        Assert.Equal((true, 11), (Gifts.doShowRewardScreen, Gifts.rewardForLevel));
    }

    [Fact]
    public void Winning_a_themes_tenth_level_starts_no_event()
    {
        var game = new LevelScreen(level: 10);
        NowPlaying.IsThemeEpisode = true;
        UserProfile.instance!.CreatenodeWithDefaultValue(10, NowPlaying.SetName);
        LevelScreen.Win();
        game.World.Run(1);
        Assert.Empty(Gifts.GiftEventLevels);
    }

    [Fact]
    public void The_boxes_fall_after_the_start_popup_and_leave_when_the_time_is_over()
    {
        var player = WithEvent();
        player.ToMap();
        player.WaitFor("LevelGiftEventStart");
        Assert.Equal(0, Markers);
        player.Game.Click("btn-ok");
        player.Game.World.Run(6);
        Assert.Equal(3, Markers);

        player.Game.Click("LevelGiftBox_Wood-11");
        player.Game.Click("btn-right");
        Assert.Equal(1, StackManager.instance.PeekScreen()!.Get<LevelGiftEventScreen>()!.currentGiftIndex);

        player.Now = player.Now.AddHours(96);
        player.WaitFor("LevelGiftEventClose");
        Assert.Equal((0, ""), (Markers, Gifts.GiftEventLevels));
    }

    [Theory]
    [InlineData(12)]
    [InlineData(212)]
    public void The_clock_of_a_box_covers_no_level_and_no_side_button(int level)
    {
        var player = WithEvent();
        player.ToMap();
        player.WaitFor("LevelGiftEventStart");
        player.Game.Click("btn-ok");
        player.Game.World.Run(6);
        var box = Gifts.lstLevelGiftDetails[0];
        Gifts.lstLevelGiftDetails.Clear();
        Gifts.lstLevelGiftDetails.AddRange(Enumerable.Range(11, 400).Select(other => box with { Level = other }));
        var scroll = EpisodeScrollManager.Instance!;
        scroll.ShowLevel(401);
        scroll.ShowLevel(level);
        player.Game.World.Step();

        var parts = scroll.levelContainer.GetAllBelow<LevelButton>(alsoInactive: true)
            .SelectMany(static button => (SceneObject[])[button.Object, button.medal, .. button.starRow.Children]).Select(BoxOf).ToList();
        var clocks = scroll.markers.GetAllBelow<LevelGiftButton>().ConvertAll(static marker => marker.timerObject!);
        Assert.True(clocks.Count > 180, $"{clocks.Count}");
        Assert.All(clocks, clock =>
        {
            var (min, max) = BoxOf(clock);
            Assert.DoesNotContain(parts, part => part.Min.X < max.X && part.Max.X > min.X && part.Min.Y < max.Y && part.Max.Y > min.Y);
            Assert.InRange(Math.Max(max.X, -min.X), 0, 274);
        });

        (Vector2 Min, Vector2 Max) BoxOf(SceneObject thing)
        {
            var scale = thing.WorldScale.AsVector2() / scroll.markers.WorldScale.AsVector2();
            var place = (thing.Position - scroll.markers.Position).AsVector2() / scroll.markers.WorldScale.AsVector2();
            return (place + thing.Rect!.Min * scale, place + thing.Rect.Max * scale);
        }
    }

    [Fact]
    public void An_event_that_ends_behind_its_start_popup_drops_no_boxes()
    {
        var player = WithEvent();
        player.ToMap();
        player.WaitFor("LevelGiftEventStart");
        player.Now = player.Now.AddHours(96);
        Assert.True(player.Game.World.RunUntil(static () => StartedGame.Top == "LevelGiftEventClose", 2), StartedGame.Top);
    }

    [Fact]
    public void Boxes_whose_fall_was_called_off_stand_on_the_map_at_its_next_entry()
    {
        var player = WithEvent();
        player.ToMap();
        player.WaitFor("LevelGiftEventStart");
        EpisodeScreenManager.ClearPopups();
        player.Game.Click("btn-ok");
        player.Game.World.Run(1);
        EpisodeScreenManager.instance!.RestartEntry();
        player.Game.World.Run(3);
        Assert.Equal(3, Markers);
    }

    [Fact]
    public void A_sync_that_brings_the_player_past_a_box_makes_it_due()
    {
        WithEvent();
        int silver = Gifts.Slots[1];
        UserProfile.lastUnlokedLevel = silver + 1;

        Gifts.CheckForGiftEvent();

        Assert.Equal((true, silver), (Gifts.doShowRewardScreen, Gifts.rewardForLevel));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_account_that_is_further_gets_no_box_of_the_former_player(bool isAnotherUser)
    {
        WithEvent();
        DataBaseManager.instance.ChangeAccount("another", isAnotherUser);
        UserProfile.lastUnlokedLevel = 400;

        Gifts.CheckForGiftEvent();

        Assert.Equal((false, ""), (Gifts.doShowRewardScreen, Gifts.GiftEventLevels));
    }

    [Fact]
    public void A_box_won_before_a_kill_is_paid_once_even_after_the_time_is_over()
    {
        var player = WithEvent();
        Reach(player, 12);
        player.Restart(hours: 100);
        player.WaitFor("DailyRewards");
        player.Game.Click("btn-box-1");
        int before = ReturningPlayer.PowersOwned;
        player.Game.PressBack();
        player.ToMap();
        player.WaitFor("LevelGiftEventWinner");
        Assert.Equal(before + 1, ReturningPlayer.PowersOwned);
        Assert.True(Gifts.doShowCloseScreen);

        player.Restart();
        player.ToMap();
        Assert.Equal("LevelGiftEventClose", StartedGame.Top);
        Assert.Equal(before + 1, ReturningPlayer.PowersOwned);
    }

    [Theory]
    [InlineData("25,31,39", 25, "25,31,39", 0, 3)]
    [InlineData("25,31,39", 32, "0,31,39", 31, 2)]
    [InlineData("25,31,39", 40, "0,31,39", 39, 1)]
    [InlineData("0,31,39", 40, "0,31,39", 39, 1)]
    [InlineData("0,0,0", 40, "", 0, 0)]
    public void A_restore_keeps_only_the_latest_passed_box(string stored, int reached, string restored, int pending, int boxes)
    {
        var player = WithEvent();
        player.Game.World.Preferences.SetString("GiftEventLevels", stored);
        UserProfile.lastUnlokedLevel = reached;
        Gifts.InitLevelGiftEvent();
        Assert.Equal((restored, pending, boxes), (Gifts.GiftEventLevels, Gifts.rewardForLevel, Gifts.lstLevelGiftDetails.Count));
    }

    [Theory]
    [InlineData(15, false)]
    [InlineData(16, true)]
    public void From_level_16_a_sync_starts_the_run_of_the_calendar(int level, bool starts)
    {
        var player = new ReturningPlayer(level);
        player.Game.World.Run(5);
        Assert.Equal(starts, Gifts.GiftEventId > 0 && Gifts.doShowStartScreen && Gifts.Slots[0] > level);
    }

    [Fact]
    public void Boxes_claimed_offline_in_the_first_event_do_not_count_for_the_next_run()
    {
        var player = new ReturningPlayer(level: 15);
        player.Game.World.Run(5);
        player.Game.World.Preferences.SetInt("CompletedGifts", 3);
        UserProfile.lastUnlokedLevel = 16;
        Gifts.CheckForGiftEvent();
        player.Game.World.Run(5);
        Assert.Equal((true, 0), (Gifts.GiftEventId > 0, player.Game.World.Preferences.GetInt("CompletedGifts")));
    }

    [Fact]
    public void An_event_that_was_completed_while_the_clock_was_ahead_does_not_keep_the_next_back()
    {
        var player = new ReturningPlayer(level: 15);
        player.Game.World.Run(5);
        player.Game.World.Preferences.SetString("GiftEventCompleteTime", ServerTime.Write(player.Now.AddDays(700)));
        UserProfile.lastUnlokedLevel = 16;
        Gifts.CheckForGiftEvent();
        player.Game.World.Run(5);
        Assert.True(Gifts.GiftEventId > 0);
    }

    [Fact]
    public void An_event_that_begins_during_a_level_does_not_change_its_board()
    {
        var player = new ReturningPlayer(level: 10);
        ulong chance = player.Game.World.Rules.State;
        Gifts.OnFirstWin(10);
        Assert.Equal((3, chance), (Gifts.lstLevelGiftDetails.Count, player.Game.World.Rules.State));
    }

    [Fact]
    public void No_run_of_the_calendar_starts_before_the_last_events_end()
    {
        var player = new ReturningPlayer(level: 16);
        player.Game.World.Run(5);
        int first = Gifts.GiftEventId;
        Gifts.CallOnGiftTimerComplete();
        player.Game.World.Step();
        player.Restart(hours: 1);
        player.Game.World.Run(5);
        Assert.Equal("", Gifts.GiftEventLevels);

        player.Restart(hours: 120);
        player.Game.World.Run(5);
        Assert.Equal((first + 1, 3), (Gifts.GiftEventId, Gifts.lstLevelGiftDetails.Count));
    }

    [Fact]
    public void A_run_that_lasts_a_week_is_paid_once()
    {
        var player = new ReturningPlayer(level: 16);
        player.Game.World.Run(5);
        Gifts.CallOnGiftTimerComplete();
        player.Game.World.Preferences.Delete("GiftEventCompleteTime");
        var change = new Change { Set = new() { ["EndDate"] = ServerTime.Write(player.Now.AddDays(7)) } };
        CloudLink.Current.BackEnd.Tables.Update(Schema.GiftEvents, Schema.GiftEvents.Key(Gifts.GiftEventId), change);
        Gifts.CheckForGiftEvent();
        player.Game.World.Run(5);
        foreach (int level in Gifts.Slots)
        {
            Gifts.CheckIfGiftLevelCompleted(level);
            Gifts.ClaimLevelGift();
        }
        Assert.Empty(Gifts.GiftEventLevels);

        player.Now = player.Now.AddHours(1);
        Gifts.CheckForGiftEvent();
        player.Game.World.Run(5);
        Assert.Empty(Gifts.GiftEventLevels);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0)]
    public void Each_player_of_a_device_has_hunts_but_nobody_is_paid_again_for_coming_back(bool isPaid, int boxes)
    {
        var player = new ReturningPlayer(level: 16);
        player.Game.World.Run(5);
        string ann = UserProfile.uniqueId;
        if (isPaid)
        {
            Gifts.CheckIfGiftLevelCompleted(Gifts.Slots[0]);
            Gifts.ClaimLevelGift();
        }

        LogIn("bob");
        Assert.Equal(3, Gifts.lstLevelGiftDetails.Count);
        LogIn(ann);
        Assert.Equal(boxes, Gifts.lstLevelGiftDetails.Count);

        void LogIn(string id)
        {
            DataBaseManager.instance.ChangeAccount(id, isAnotherUser: true);
            player.Game.World.Run(5);
            UserProfile.lastUnlokedLevel = 16;
            Gifts.CheckForGiftEvent();
            player.Game.World.Run(5);
        }
    }

    private static ReturningPlayer WithEvent()
    {
        var player = new ReturningPlayer(level: 10);
        Gifts.OnFirstWin(10);
        return player;
    }

    private static void Reach(ReturningPlayer player, int level)
    {
        UserProfile.instance!.CreatenodeWithDefaultValue(level, "");
        UserProfile.instance.UpdateLevelXmlIfNeeded(doSaveXML: true);
        player.Game.World.Step();
    }
}
