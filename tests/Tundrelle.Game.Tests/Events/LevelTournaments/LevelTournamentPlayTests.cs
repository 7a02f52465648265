using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Season;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Ads;
using Tundrelle.Game.Tests.Rewards;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using static Tundrelle.Game.Tests.Events.LevelTournaments.EventGame;

namespace Tundrelle.Game.Tests.Events.LevelTournaments;

public class LevelTournamentPlayTests
{
    private int _handedOver;
    private bool _leavesInputOpen;

    private static string Holdings
        => $"coins {UserProfile.CurrencyBalance}, powers {ReturningPlayer.PowersOwned}, infinite lives {LifeController.instance.HasInfiniteLives}, "
            + $"level {UserProfile.lastUnlokedLevel}, repeat awaited {Manager.IsRepeatAwaited}";

    [Theory]
    [InlineData(5, 5, PowerId.Hammer)]
    [InlineData(10, 10, PowerId.Rainbow)]
    public void A_won_run_pays_once_and_leads_back_to_the_regular_map(int levels, int coins, int power)
    {
        var game = new EventGame(levels).Enter();
        var regular = UserProfile.levelDetails!.Select(static record => (record.LevelNo, record.LevelScore)).ToList();
        var (coinsBefore, stock) = (UserProfile.CurrencyBalance, UserProfile.instance!.GetPowerCount(power));

        game.Win(levels);
        game.World.Run(3);
        Assert.Equal($"{coinsBefore + coins}", MapLoop.TextOf("txt-coins"));
        game.Screen.Press("btn-ok");
        game.Screen.WaitForInput(Map);

        Assert.Null(EpisodeScreenManager.instance!.SpecialMap);
        Assert.Equal(regular, UserProfile.levelDetails!.Select(static record => (record.LevelNo, record.LevelScore)));
        Assert.Equal(0, game.World.Log.ErrorCount);
        game.Restart();
        Assert.Equal((coinsBefore + coins, stock + 1, 31), (UserProfile.CurrencyBalance, UserProfile.instance.GetPowerCount(power), UserProfile.lastUnlokedLevel));
        Assert.True(LifeController.instance.HasInfiniteLives && Manager.IsRepeatAwaited);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(10, 3)]
    public void A_loss_restarts_five_levels_but_not_ten(int levels, int next)
    {
        var game = new EventGame(levels).Enter();
        game.Win(2);

        game.RunOutOfMoves();
        Assert.Equal(levels == 5, game.World.Find("Level-Back") is not null);
        game.Screen.Press("btn-close");
        game.WaitFor("LevelFailed");
        game.Screen.Press("btn-replay");
        game.WaitFor("Boost");

        Assert.Equal((next, next), (UserProfile.CurrentLevel, UserProfile.Theme_lastUnlokedLevel));
        Assert.Equal(levels == 5 ? "5 levels to go" : "Level 3", MapLoop.TextOf("txt-title"));
        Assert.Equal(0, UserProfile.instance!.GetLevelData(3, "")!.LevelRetry);
        Assert.Equal(4, LifeController.instance.livesCount);
        Assert.Equal(0, game.World.Log.ErrorCount);
    }

    [Theory]
    [InlineData(5, false, 1)]
    [InlineData(5, true, 3)]
    [InlineData(10, false, 2)]
    public void A_kill_in_a_level_restarts_five_levels_unless_it_was_won(int levels, bool isWon, int next)
    {
        var game = new EventGame(levels).Enter();
        game.Win(1);
        game.Play();
        if (isWon)
            LevelScreen.Win();
        game.World.Run(1);

        game.Restart();
        game.Enter();

        Assert.Equal(next, LevelTournamentManager.CurrentLevelProgress);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void A_kill_after_the_last_win_leaves_the_prize_for_the_next_start(double hoursLater)
    {
        var game = new EventGame(10).Enter();
        int coins = UserProfile.CurrencyBalance;
        Manager.SetLevelStatus(Run.totalLevels, IsCompleted: true);

        game.Restart(hoursLater);
        game.Screen.WaitForInput("LevelTournament_10_Complete");

        Assert.Equal(coins + 10, UserProfile.CurrencyBalance);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_kill_after_any_write_of_the_last_win_and_its_prize_pays_the_run_once(int levels)
    {
        var store = new RecordingStore();
        var game = new EventGame(levels, store: store).Enter();
        game.Win(levels - 1);
        string before = Holdings;
        var kills = store.Record(() =>
        {
            game.Win(1);
            LeaveComplete(game);
        });
        string after = Holdings;
        Assert.NotEqual(before, after);

        foreach (var (write, folder) in kills.Index())
        {
            game.Restart(store: folder);
            if (Manager is { IsTournamentActivated: true, IsWon: false })
            {
                game.Enter();
                game.Win(levels + 1 - LevelTournamentManager.CurrentLevelProgress);
            }
            LeaveComplete(game);
            Assert.True(Holdings == after, $"After write {write} of {kills.Count} the run ended with ({Holdings}), not ({after}).");
            Assert.Equal(0, game.World.Log.ErrorCount);
        }
    }

    [Fact]
    public void A_kill_after_the_last_win_leaves_the_banked_points_too()
    {
        var game = new EventGame(5).Enter();
        PointBank bank = null!;
        game.Banks.Add(bank = new("Points", "ui/coin", static () => true, () => HandOver(bank)));
        bank.Deposit(5, 40);
        Manager.SetLevelStatus(Run.totalLevels, IsCompleted: true);
        string prize = Run.Window("Complete");

        game.Restart();
        game.Screen.WaitForInput(prize);
        game.World.Run(1);

        Assert.Equal((40, 0, false), (_handedOver, bank.Total, _leavesInputOpen));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Banked_points_reach_their_league_also_when_the_time_runs_out_elsewhere_than_on_the_runs_map(bool isClosed)
    {
        var game = new EventGame(5, hoursIn: 50);
        game.Screen.Press("btn-close");
        JoinLeagueAndSeason(game);
        LeaguePoints.BankOf(LeaderBoardTournaments.Star).Deposit(1, 40);

        if (isClosed)
            game.Restart(hoursLater: 23);
        else
            game.Sleep(TimeSpan.FromHours(23));

        Assert.Equal((false, 20 + 40), (Manager.IsTournamentActivated, StarTournamentController.instance.TournamentTotalScore));
    }

    /// <summary>The shipped calendar has a blast league in the event's first hour, and a season 49 hours in.</summary>
    [Theory]
    [InlineData(0, 1, 20 + 5 * 3, 0)]
    [InlineData(0, 60, 20 + 5 * 3, 0)]
    [InlineData(49, 1, 0, 5)]
    [InlineData(49, 60, 0, 5)]
    public void The_last_levels_points_count_once_when_the_game_is_killed_after_its_win(double hoursIn, double secondsLater, int blastPoints, int ghosts)
    {
        var game = new EventGame(5, hoursIn: hoursIn).Enter();
        JoinLeagueAndSeason(game);
        LevelEvents.Current.Opened += static board => EarnPoints(board);
        game.Win(4);
        game.Play();
        LevelScreen.Win();
        game.World.Run(secondsLater);

        game.Restart();
        LeaveComplete(game);

        Assert.Equal((blastPoints, ghosts), (TournamentController.instance.TournamentTotalScore, CandyTournamentController.instance.TournamentTotalScore));
    }

    [Fact]
    public void Banked_points_are_lost_with_a_level_and_handed_over_with_the_run()
    {
        var game = new EventGame(5).Enter();
        PointBank bank = null!;
        PointBank.All(game.World).Add(bank = new("Points", "ui/coin", static () => true, () => HandOver(bank)));
        game.Win(1);
        bank.Deposit(1, 40);
        game.Play();
        LevelScreen.Hud.OnLevelQuit(0);
        game.WaitFor("LevelFailed");
        Assert.Equal(0, bank.Total);
        game.Screen.Press("btn-replay");
        game.WaitFor("Boost");

        bank.Deposit(1, 7);
        game.Win(1);
        Assert.Equal("7", MapLoop.TextOf("txt-Score"));
        game.Win(4);

        Assert.Equal((7, 0), (_handedOver, bank.Total));
    }

    [Fact]
    public void A_booster_screen_that_waits_on_the_regular_map_does_not_follow_into_the_run()
    {
        var game = new EventGame(5);
        EpisodeScreenManager.QueueBoostScreen();

        game.Screen.Press("btn-ok");
        game.World.Run(6);

        Assert.Equal((Map, true), (LevelScreen.Top, EpisodeScreenManager.isEventLevel));
    }

    [Fact]
    public void The_settings_lead_from_the_runs_map_to_the_menu_and_play_from_there_to_the_regular_map()
    {
        var game = new EventGame(levels: 5).Enter();
        game.Screen.PutMenuBelowMap();

        foreach (string button in new[] { "btn-settings-main", "btn-options", "btn-exit" })
            game.Screen.Press(button);
        game.Screen.WaitForInput("menu");

        StackManager.instance.SpawnUIScreen(Map);
        game.Screen.WaitForInput(Map);
        Assert.Null(EpisodeScreenManager.instance!.SpecialMap);
    }

    [Fact]
    public void Leaving_the_booster_screen_refunds_what_was_bought_in_it()
    {
        var game = new EventGame(10).Enter();
        var profile = UserProfile.instance!;
        profile.AddPowers(PowerId.Rainbow, -profile.GetPowerCount(PowerId.Rainbow), PowerSetOperation.RevertedPaidPower);
        int coins = UserProfile.CurrencyBalance;
        game.Screen.Press("Level-1");
        game.Screen.Press("btn-power-7");
        Assert.Equal((coins - 10, 1), (UserProfile.CurrencyBalance, profile.GetPowerCount(PowerId.Rainbow)));

        game.Screen.PressBack();

        Assert.Equal((Map, coins, 0), (LevelScreen.Top, UserProfile.CurrencyBalance, profile.GetPowerCount(PowerId.Rainbow)));
    }

    [Fact]
    public void The_boosters_that_the_map_carries_over_stay_apart_from_those_of_a_run()
    {
        var game = new EventGame(10);
        FirebaseController.remoteConfig.boostscreen_powers_carryforward = true;
        game.Screen.Press("btn-close");
        Choose("btn-power-8", () => game.Screen.Choose(3));

        game.Enter();
        Choose("btn-power-7", () => game.Screen.Press("Level-1"));
        EpisodeScreenManager.instance!.LeaveSpecialEpisode();
        game.Screen.WaitForInput(Map);
        game.Screen.Choose(3);

        var carried = StackManager.instance.PeekScreen()!.GetBelow<BoosterPanel>()!.powerDetails.Where(static entry => entry.isUsed);
        Assert.Equal([PowerId.FreezeBlast], carried.Select(static entry => (int)entry.power_id));

        void Choose(string booster, Action openScreen)
        {
            game.Screen.WaitForInput(Map);
            openScreen();
            game.Screen.Press(booster);
            game.Screen.PressBack();
            game.Screen.WaitForInput(Map);
        }
    }

    [Fact]
    public void A_video_on_the_booster_screen_starts_the_level_with_a_free_booster()
    {
        var game = new EventGame(5).Enter();
        Videos.AwaitLoaded();
        game.Screen.Press("Level-1");
        game.WaitFor("Boost");

        game.Screen.Press("btn-video");
        Videos.Finish(VideoEnd.Watched);
        game.Screen.WaitFor("GamePlay");

        Assert.Single(GameProcess.instance!.powerDetails, static power => power.isGetFreePower);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_change_of_account_ends_the_run_and_leaves_its_map(bool isInLevel, bool isAnotherUser)
    {
        var game = new EventGame(10).Enter();
        if (isInLevel)
            game.Play();

        DataBaseManager.instance.ChangeAccount("another", isAnotherUser);
        game.World.Run(3);

        Assert.Equal((null, null, null), (NowPlaying.Tournament, GamePlay.instance, EpisodeScreenManager.Running!.SpecialMap));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Time_running_out_inside_ends_in_the_closed_popup(bool isInLevel)
    {
        var game = new EventGame(5).Enter();
        if (isInLevel)
            game.Play();

        game.Sleep(TimeSpan.FromHours(72));
        if (isInLevel)
            LevelScreen.Win();
        game.Screen.WaitForInput("LevelTournament_Closed");
        Assert.True(MapLoop.Shows("img_level5") && !MapLoop.Shows("img_Level10"));
        game.Screen.Press("btn-ok");
        game.Screen.WaitForInput(Map);
        game.World.Run(2);

        Assert.Equal((Map, false, false), (LevelScreen.Top, EpisodeScreenManager.isEventLevel, Manager.IsTournamentActivated));
        Assert.Equal(0, game.World.Log.ErrorCount);
    }

    [Fact]
    public void A_last_level_that_is_won_after_the_end_still_pays()
    {
        var game = new EventGame(5).Enter();
        game.Win(4);
        game.Play();
        int coins = UserProfile.CurrencyBalance;

        game.Sleep(TimeSpan.FromHours(72));
        LevelScreen.Win();
        game.WaitFor("Complete");

        Assert.Equal((coins + 5, null), (UserProfile.CurrencyBalance, Manager.CurrentTournamentDetails));
    }

    private static void JoinLeagueAndSeason(EventGame game)
    {
        UserProfile.ThemeAvailble = true;
        LeagueManager.instance.CheckForTournaments();
        CandyTournamentController.instance.InitTournament();
        game.World.Run(1);
        LeagueManager.instance.UpdateTournamentEntryScore(20);
        game.World.Run(1);
    }

    /// <summary>Three blast points for a colour bomb, and one ghost.</summary>
    private static void EarnPoints(GamePlay board)
    {
        var candies = board.Cells.Where(static cell => cell._Candy?.Kind == CandyKind.Plain).Select(static cell => cell._Candy!).Take(2).ToList();
        board.Start(board.AddPowerEffectToCandy(board.Cells.First(cell => cell._Candy == candies[0]), SpecialType.ColorBomb, downgrade: true));
        board.Elements.Get<GhostElement>().GenerateGhostCandy(candies[1]);
        candies[1].Piece!.OnSpecial(CandyKind.Wrapped);
        board.AddScore(100);
    }

    private static void LeaveComplete(EventGame game)
    {
        game.World.Run(3);
        if (LevelScreen.Top != Map)
            game.Screen.Press("btn-ok");
        game.Screen.WaitForInput(Map);
    }

    private IEnumerator<Wait> HandOver(PointBank bank)
    {
        yield return Wait.Seconds(1);
        _handedOver += bank.Total;
        _leavesInputOpen |= InputController.canInput;
    }
}
