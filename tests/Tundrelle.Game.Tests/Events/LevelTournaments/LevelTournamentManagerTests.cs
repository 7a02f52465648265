using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Tests.Ads;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using static Tundrelle.Game.Tests.Events.LevelTournaments.EventGame;

namespace Tundrelle.Game.Tests.Events.LevelTournaments;

public class LevelTournamentManagerTests
{
    private static readonly TimeSpan s_wait = TimeSpan.FromSeconds(8940);

    [Theory]
    [InlineData(31, 0, true)]
    [InlineData(30, 0, false)]
    [InlineData(31, 69.9, true)]
    [InlineData(31, 70.1, false)]
    [InlineData(31, 73, false)]
    public void A_tournament_starts_past_level_30_while_two_hours_are_left(int furthest, double hoursIn, bool starts)
    {
        _ = new EventGame(5, furthest, hoursIn);

        Assert.Equal(starts ? "LevelTournament_5_Start" : Map, LevelScreen.Top);
    }

    [Fact]
    public void A_restart_restores_the_run_without_announcing_it_again()
    {
        var game = new EventGame(10);
        var run = Run;

        game.Restart(hoursLater: 30);

        Assert.Equal((run, Map), (Run, LevelScreen.Top));
        Assert.InRange(LevelTournamentTimer.instance.Left.TotalHours, 41.9, 42);
    }

    [Fact]
    public void The_next_tournament_follows_one_that_has_expired_at_the_next_start()
    {
        var game = new EventGame(5);
        game.Sleep(TimeSpan.FromHours(97));
        game.Sync();
        Assert.False(Manager.IsTournamentActivated);

        game.Restart();
        game.Sync();
        Assert.Equal([TournamentTypes.Level_10], Tournaments.CurrentActiveTournaments.Where(static type => type != TournamentTypes.TrophyTournament));
        game.WaitFor("Start");
    }

    [Fact]
    public void A_run_found_while_the_clock_was_ahead_keeps_no_later_one_away()
    {
        var game = new EventGame(10, hoursIn: 40 * 24);
        Assert.True(Manager.IsTournamentActivated);

        game.Restart(hoursLater: -40 * 24);
        game.Restart(hoursLater: 97);

        Assert.True(Manager.IsTournamentActivated);
    }

    [Fact]
    public void Another_account_on_the_device_waits_for_the_next_tournament()
    {
        var game = new EventGame(5);

        DataBaseManager.instance.ChangeAccount("another", isAnotherUser: true);
        game.World.Run(3);
        MapLoop.Unlock(31);
        game.Sync();

        Assert.False(Manager.IsTournamentActivated);
    }

    [Fact]
    public void A_won_run_returns_three_times_with_its_harder_levels_and_then_no_more()
    {
        var game = new EventGame(5).Enter();
        for (int repeat = 1; repeat <= 3; repeat++)
        {
            Complete(game);
            game.Sleep(s_wait - TimeSpan.FromMinutes(1));
            Assert.True(Manager.IsRepeatAwaited);
            if (repeat == 2)
                game.Restart();
            game.Sleep(TimeSpan.FromMinutes(1));
            game.WaitFor("Start");
            game.Enter();
            Assert.Equal((true, 1, 1), (NowPlaying.Tournament!.isRepeatMode, NowPlaying.Tournament.PartId, UserProfile.Theme_lastUnlokedLevel));
        }

        Complete(game);
        game.Restart(hoursLater: 3);

        Assert.False(Tournaments.isLevelTournamentRunning());
    }

    [Fact]
    public void A_press_as_the_wait_ends_leads_into_the_repeat_without_its_start_popup()
    {
        var game = new EventGame(5).Enter();
        Complete(game);
        game.Sleep(TournamentManager.TimeToRepeat - TimeSpan.FromSeconds(1.5));

        game.Screen.Press(Button);
        game.World.Run(4);

        Assert.Equal((Map, true), (LevelScreen.Top, EpisodeScreenManager.isEventLevel));
    }

    [Fact]
    public void The_press_that_begins_a_repeat_is_not_among_the_clicks_that_the_operator_counts()
    {
        var game = new EventGame(5).Enter();
        Complete(game);
        game.Sleep(TournamentManager.TimeToRepeat - TimeSpan.FromSeconds(1.5));

        game.Screen.Press(Button);
        game.World.Run(4);
        Assert.Equal((true, 0), (EpisodeScreenManager.isEventLevel, Clicks()));

        EpisodeScreenManager.instance!.LeaveSpecialEpisode();
        game.World.Run(1);
        game.Screen.WaitForInput(Map);
        game.Enter();
        Assert.Equal(1, Clicks());

        static int Clicks() => CloudLink.Current.BackEnd.Tables.Get(Schema.LevelEvents, Schema.LevelEvents.Key(Manager.EventId)).Value!.Int("TournamentButtonClick");
    }

    [Fact]
    public void A_repeat_keeps_the_shuffled_order_and_the_next_tournament_does_not()
    {
        var game = new EventGame(5);
        game.World.Preferences.SetString("levelTournament_randomlevels", "1_4 : 2_1 : 3_5 : 4_2 : 5_3");
        Complete(game.Enter());

        game.Sleep(s_wait);
        game.WaitFor("Start");
        game.Enter();
        Assert.Equal(4, NowPlaying.Tournament!.RandomlevelDetails[1]);

        game.Restart(hoursLater: 97);
        Assert.Empty(Tournaments.RandomlevelDetails);
    }

    [Theory]
    [InlineData(67.4, 0, true)]
    [InlineData(67.6, 0, false)]
    [InlineData(67.4, 2.5, true)]
    [InlineData(67.4, 2.7, false)]
    public void A_repeat_needs_enough_time(double hoursIn, double hoursAway, bool goesOn)
    {
        var game = new EventGame(5, hoursIn: hoursIn).Enter();

        Complete(game);
        game.Restart(hoursAway);

        Assert.Equal(goesOn, Tournaments.isLevelTournamentRunning());
    }

    [Fact]
    public void A_clock_that_is_set_back_stretches_no_wait_for_a_repeat()
    {
        var game = new EventGame(10, hoursIn: 10).Enter();
        Complete(game);

        game.Restart(hoursLater: -9);
        game.Restart(hoursLater: 1);

        Assert.InRange(TournamentManager.TimeToRepeat, TimeSpan.FromHours(1), s_wait - TimeSpan.FromHours(1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_maps_coin_counter_waits_for_the_prize_until_it_lands_or_the_popup_closes(bool closesEarly)
    {
        var game = new EventGame(5).Enter();
        var map = EpisodeScreenManager.instance!;
        var counter = StackManager.instance.PeekScreen()!.GetBelow<GameCurrency>()!.txtCurrency!;
        string before = counter.Text;
        Manager.SetLevelStatus(Run.totalLevels, IsCompleted: true);
        map.RestartEntry();
        game.Screen.WaitFor("LevelTournament_5_Complete");
        game.World.Run(0.9);
        string paid = GameCurrency.Format(UserProfile.CurrencyBalance);
        Assert.NotEqual(before, paid);
        Assert.Equal(before, counter.Text);

        if (closesEarly)
            StackManager.instance.OnBackButtonPressed(true);
        game.World.Run(3);
        Assert.Equal(paid, counter.Text);
    }

    [Theory]
    [MemberData(nameof(Videos.Ends), MemberType = typeof(Videos))]
    public void Only_a_watched_video_ends_the_wait(VideoEnd end)
    {
        var game = new EventGame(10).Enter();
        Complete(game);
        Assert.Contains(game.World.Root.Add<Reminders>().Due(), static due => due is ("txtRepeatNotification2", > 148 and <= 149));
        Videos.AwaitLoaded();

        game.Screen.Press(Button);
        game.Screen.Press("btn-watch-video");
        Videos.FinishAndSettle(end, seconds: 4);

        Assert.Equal(end == VideoEnd.Watched ? "LevelTournament_10_Start" : "LevelTournament_10_Rematch", LevelScreen.Top);
        Assert.Null(game.World.Find("btn-watch-video"));
    }

    [Fact]
    public void A_kill_after_any_write_of_that_video_leaves_the_whole_wait_or_its_end()
    {
        var store = new RecordingStore();
        var game = new EventGame(10, store: store).Enter();
        Complete(game);
        Videos.AwaitLoaded();
        game.Screen.Press(Button);

        var kills = store.Record(() =>
        {
            game.Screen.Press("btn-watch-video");
            Videos.FinishAndSettle(VideoEnd.Watched, seconds: 4);
        });
        List<bool> isAwaited = [];
        foreach (var folder in kills)
        {
            game.Restart(store: folder);
            Assert.Equal(10, Run.totalLevels);
            isAwaited.Add(Manager.IsRepeatAwaited);
        }

        Assert.Equal((true, false), (isAwaited[0], isAwaited[^1]));
        Assert.Equal(isAwaited.OrderDescending(), isAwaited);
    }

    [Theory]
    [InlineData("Level_5:5:2_3:2025-01-07 08:00:00:2025-01-10 08:00:00", "2025-01-07 08:00:00")]
    [InlineData("Level_10:10:2_3:2025-01-07:2025-01-10 08:00:00", "2025-01-07")]
    [InlineData("Level_7:5:2_3:2025-01-07 08:00:00:2025-01-10 08:00:00", null)]
    [InlineData("Level_5:5:23:2025-01-07 08:00:00:2025-01-10 08:00:00", null)]
    [InlineData("Level_5:5:2_3", null)]
    public void The_stored_text_gives_its_dates_back_or_counts_as_absent(string text, string? start)
    {
        var run = LevelTournament.Read(text, "");

        Assert.Equal(start, run?.startTime);
        Assert.Equal(start is null ? null : text, run?.Write());
    }

    private static void Complete(EventGame game)
    {
        Manager.SetLevelStatus(Run.totalLevels, IsCompleted: true);
        EpisodeScreenManager.instance!.RestartEntry();
        game.WaitFor("Complete");
        game.Screen.Press("btn-close");
        game.Screen.WaitForInput(Map);
    }
}
