using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Events.Leagues.Displays;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Events.LevelTournaments;
using Tundrelle.Game.Tests.Rewards;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events.Leagues;

/// <summary>The leagues of the shipped calendar, played through the windows on the fixed levels.</summary>
public sealed class LeagueScreenTests
{
    private static readonly DateTime s_blastRun = new(2025, 1, 6, 9, 0, 0, DateTimeKind.Utc), s_starRun = s_blastRun.AddDays(3);

    private readonly MemoryStore _store = new();
    private LevelScreen _game = null!;
    private DateTime _now;

    private static LeagueManager Manager => LeagueManager.instance;

    private static ITables Tables => CloudLink.Current.BackEnd.Tables;

    private static string HudScore
        => LevelScreen.Hud.Object.GetBelow<LeagueScoreUpdate_Gameplay>()!.box is { IsRunning: true } box ? box.scoreText!.Text : "hidden";

    [Fact]
    public void A_new_player_is_led_from_the_introduction_to_the_next_league()
    {
        Begin(s_blastRun);
        Assert.Equal(["League_Intro", "League_Entry_Blast"], CloseAll());

        _game.Play(1);
        MakeSpecial(SpecialType.ColorBomb, fromMatch: false);
        for (int i = 0; i < 9; i++)
            MakeSpecial(SpecialType.ColorBomb);
        Assert.Equal("23", HudScore);
        int powers = ReturningPlayer.PowersOwned;
        WinAndLeave();
        Assert.Equal(["League_EntryRewards", "TournamentStartScreen"], CloseAll(until: "StarTournamentSetName"));
        Assert.Equal((powers + 1, 23), (ReturningPlayer.PowersOwned, TournamentController.instance.TournamentTotalScore));

        var field = StackManager.instance.PeekScreen()!.GetBelow<TextField>()!;
        _game.World.Input.ReportText(" P");
        _game.Press("btn-send");
        Assert.Equal(("StarTournamentSetName", " P"), (LevelScreen.Top, field.Text));
        field.Focus();
        _game.World.Input.ReportText("ia");
        _game.Press("btn-send");
        Assert.Equal(["League_Upgrade", "Tournament"], CloseAll());
        Assert.Equal(" Pia", Assert.Single(Tables.Scan(Schema.LeagueSlots).Value).Text("UserName"));

        _game.Play(1);
        MakeSpecial(SpecialType.Wrapped);
        Assert.Equal("hidden", HudScore);
        WinAndLeave();
        CloseAll();

        int coins = UserProfile.CurrencyBalance;
        _now = _now.AddDays(3);
        _game.WaitForInput("Tournament");
        Assert.False(MapLoop.Shows("txt-alone"));
        Assert.Equal(["Tournament"], CloseAll(until: "League_Winner_Rewards"));
        _game.World.Run(4);
        _game.Press("btn-claim");
        Assert.Equal(["League_Upgrade", "League_Entry_Star"], CloseAll());
        Assert.Equal((coins + 8, LeagueType.Silver), (UserProfile.CurrencyBalance, Manager.CurrentLeagueType));
    }

    [Fact]
    public void The_win_that_unlocks_the_announced_level_opens_the_leagues()
    {
        Begin(s_blastRun, minimumLevel: 1);
        Assert.Empty(CloseAll());
        _game.Play(1);
        WinAndLeave();
        Assert.Equal(["League_Intro", "League_Entry_Blast"], CloseAll());
    }

    [Fact]
    public void On_the_way_into_the_star_league_the_HUD_counts_stars_like_the_map()
    {
        Begin(s_starRun);
        CloseAll();
        _game.Play(1);
        LevelScreen.Board.Outcome.ShouldUpdateScore = true;
        LevelScreen.Board.AddScore(1_000_000);
        Assert.Equal(("3", 4), (HudScore, Manager.EntryProgress.Goal));
    }

    [Fact]
    public void A_new_session_on_the_map_shows_the_goal_again()
    {
        Begin(s_blastRun);
        CloseAll();
        Manager.ResetCurrentTournamentDetails();
        _game.World.Preferences.SetInt("League_startScreen", 1);
        Manager.CheckForTournaments();
        Assert.Equal(["League_Entry_Blast"], CloseAll());
    }

    [Theory]
    [InlineData(true, LeagueType.Bronze)]
    [InlineData(false, LeagueType.Gold)]
    public void Another_person_does_not_inherit_the_league(bool isAnotherUser, LeagueType league)
    {
        Begin(s_blastRun);
        CloseAll();
        _game.World.Preferences.SetInt("CurrentLeagueStatus", (int)LeagueType.Gold);
        _game.World.Preferences.SetInt("League_ChangeStatusTo", 1);
        DataBaseManager.instance.ChangeAccount("another", isAnotherUser);
        Assert.Equal((league, isAnotherUser), (Manager.CurrentLeagueType, Manager.UnseenMove is null));
    }

    [Fact]
    public void A_run_that_ends_while_somebody_else_is_logged_in_still_pays_its_prize()
    {
        Join(s_starRun);
        string own = UserProfile.uniqueId;
        var bank = LeaguePoints.BankOf(LeaderBoardTournaments.Star);
        bank.Deposit(1, 15);
        DataBaseManager.instance.ChangeAccount("another", isAnotherUser: true);
        _game.World.Run(2);
        Assert.Equal((0, 0), (StarTournamentController.instance.TournamentId, bank.Total));

        _now = _now.AddDays(3);
        DataBaseManager.instance.ChangeAccount(own, isAnotherUser: true);
        CloseAll(until: "League_Winner_Rewards");
    }

    [Fact]
    public void Entry_points_wait_while_somebody_else_is_logged_in()
    {
        Begin(s_starRun);
        Manager.UpdateTournamentEntryScore(15);
        string own = UserProfile.uniqueId;
        int[] points = [.. new[] { "another", own }.Select(player =>
        {
            DataBaseManager.instance.ChangeAccount(player, isAnotherUser: true);
            _game.World.Run(2);
            return Manager.CurrentScoreForTournamentEntry;
        })];
        Assert.Equal([0, 15], points);
    }

    [Fact]
    public void A_player_outside_the_prizes_is_told_and_the_right_row_is_claimed()
    {
        Join(s_starRun);
        var own = Assert.Single(Tables.Scan(Schema.LeagueSlots).Value);
        Tables.PutMany(Schema.LeagueSlots, [.. Enumerable.Range(1, 10).Select(n => own.With(new() { ["Unique_Id"] = $"rival {n}", ["Score"] = 500 }))]);
        int coins = UserProfile.CurrencyBalance;

        _game.Play(1);
        _now = _now.AddDays(3);
        Assert.False(WinAndLeave());

        Assert.Equal(["StarTournament-1", "StarTournamentClosedScreen", "League_Upgrade"], CloseAll());
        Assert.Equal(1, Tables.Get(Schema.LeagueSlots, Schema.LeagueSlots.KeyOf(own)).Value!.Int("isClaim"));
        Assert.Equal((coins, LeagueType.Bronze), (UserProfile.CurrencyBalance, Manager.CurrentLeagueType));
    }

    [Fact]
    public void A_run_that_ends_behind_the_windows_of_its_start_still_shows_its_result()
    {
        Begin(s_starRun);
        Manager.UpdateTournamentEntryScore(20);
        CloseAll(until: "StarTournamentSetName");
        _now = _now.AddDays(3);
        Assert.Equal(["StarTournamentSetName", "League_Upgrade", "StarTournament-1"], CloseAll(until: "League_Winner_Rewards"));
    }

    [Fact]
    public void After_a_run_that_ended_while_the_game_was_closed_the_next_one_opens_even_if_the_welcome_is_still_due()
    {
        Begin(s_blastRun);
        Manager.UpdateTournamentEntryScore(20);
        CloseAll(until: "StarTournamentSetName");
        Begin(s_starRun);
        CloseAll(until: "League_Winner_Rewards");
        _game.World.Run(4);
        _game.Press("btn-claim");
        Assert.Equal(["League_Upgrade", "League_Entry_Star"], CloseAll());
    }

    [Theory]
    [InlineData(2, 15, 15)]
    [InlineData(3, 40, 20)]
    [InlineData(1, 2, 5)]
    public void Stars_and_moves_left_make_the_star_points(int stars, int moves, int points) => Assert.Equal(points, LeaguePoints.ForStars(stars, moves));

    [Fact]
    public void A_replay_scores_the_stars_that_it_adds_and_is_explained_once()
    {
        Join(s_starRun);
        MapLoop.Unlock(2);
        UserProfile.instance!.UpdateLevelData(UserProfile.instance.GetLevelData(1, "")! with { LevelScore = 1, LevelStar = 1 }, doSaveXML: true, "");
        _game.Choose(1);
        _game.WaitForInput("StarTournament_Help");
        _game.Press("btn-ok");
        _game.Press("btn-play");
        _game.WaitForBoard();
        LevelScreen.Hud.moveCount = 1;
        LevelScreen.Board.Outcome.ShouldUpdateScore = true;
        LevelScreen.Board.AddScore(1_000_000);
        Assert.Equal("30", HudScore);
        Assert.True(WinAndLeave());
        CloseAll();

        Assert.Equal(30, StarTournamentController.instance.TournamentTotalScore);
        _game.Choose(1);
        _game.World.Run(2);
        Assert.Equal("BoostScreen", LevelScreen.Top);
    }

    /// <summary>A replay scores only the stars beyond the first.</summary>
    [Theory]
    [InlineData(false, false, 3, 20)]
    [InlineData(false, true, 2, 10)]
    [InlineData(true, false, 3, 15)]
    [InlineData(true, true, 2, 5)]
    public void A_kill_in_the_closing_sequence_costs_a_win_only_what_the_moves_left_would_add(bool isReplay, bool isKilled, int stars, int points)
    {
        Join(s_starRun);
        if (isReplay)
            UserProfile.instance!.UpdateLevelData(UserProfile.instance.GetLevelData(1, "")! with { LevelScore = 1, LevelStar = 1 }, doSaveXML: true, "");
        _game.Choose(1);
        if (isReplay)
        {
            _game.WaitForInput("StarTournament_Help");
            _game.Press("btn-ok");
        }
        _game.Press("btn-play");
        _game.WaitForBoard();
        LevelScreen.Hud.moveCount = 20;
        LevelScreen.Board.Outcome.ShouldUpdateScore = true;
        LevelScreen.Board.AddScore(LevelScreen.Board.Rules.starTarget[1]);
        LevelScreen.Win();
        if (isKilled)
        {
            _game.World.Run(1);
            Begin(_now);
        }
        else
        {
            _game.WaitForInput("LevelComplete");
        }

        Assert.Equal((stars, 20 + points), (UserProfile.instance!.GetLevelData(1, "")!.LevelStar, StarTournamentController.instance.TournamentTotalScore));
    }

    [Fact]
    public void A_run_that_is_found_during_the_closing_sequence_does_not_pay_back_the_points_of_the_one_before()
    {
        Begin(s_starRun);
        CloseAll();
        _game.Play(1);
        LevelScreen.Hud.moveCount = 20;
        LevelScreen.Board.Outcome.ShouldUpdateScore = true;
        LevelScreen.Board.AddScore(1_000_000);
        LevelScreen.Win();
        Assert.True(_game.World.RunUntil(static () => Manager.CurrentScoreForTournamentEntry == 15));
        _now = _now.AddDays(3);
        Manager.CheckForTournaments();
        _game.WaitForInput("LevelComplete");
        Assert.Equal((LeaderBoardTournaments.Blast, 0), (Manager.CurrentTournament, Manager.CurrentScoreForTournamentEntry));
    }

    [Fact]
    public void The_rescue_offer_shows_the_points_at_stake_and_a_loss_earns_none()
    {
        Join(s_blastRun);
        _game.Play(1);
        MakeSpecial(SpecialType.ColorBomb);
        LevelScreen.Lose();
        _game.WaitForInput("RescueScreen-Ad");
        var stake = Assert.Single(StackManager.instance.PeekScreen()!.GetAllBelow<LeagueStake>());
        Assert.Equal("3", stake.Object.FindBelow("txt-points")!.Get<Label>()!.Text);

        _game.PressBack();
        _game.WaitForInput("LevelFail");
        Assert.Equal(20, TournamentController.instance.TournamentTotalScore);
    }

    [Fact]
    public void The_result_of_a_hard_level_is_smaller_beside_the_standing_in_a_wide_window()
    {
        Join(s_blastRun);
        _game.World.View.WindowSize = new(1280, 720);
        var hardLevels = UserProfile.instance!.HardLevelDataFromList;
        hardLevels.Add(1);
        Assert.Equal(0.9f, ScaleAfterWin());
        hardLevels.Remove(1);
        Assert.Equal(1, ScaleAfterWin());

        float ScaleAfterWin()
        {
            _game.Play(1);
            LevelScreen.Win();
            _game.WaitForInput("LevelComplete");
            float scale = StackManager.instance.PeekScreen()!.FindBelow("LevelComplete-Content")!.LocalScale.X;
            Leave();
            CloseAll();
            return scale;
        }
    }

    [Fact]
    public void Banked_points_that_were_entry_points_are_not_handed_over_again()
    {
        Begin(s_starRun);
        var bank = LeaguePoints.BankOf(LeaderBoardTournaments.Star);
        bank.Deposit(1, 20);
        Manager.UpdateTournamentEntryScore(20);
        _game.World.Run(1);
        bank.Deposit(2, 15);

        Manager.IncrementLeagueScoreLevel5();
        Manager.IncrementLeagueScoreLevel5();

        Assert.Equal(35, StarTournamentController.instance.TournamentTotalScore);
    }

    [Fact]
    public void The_event_level_that_reaches_the_entry_score_counts_to_its_last_point()
    {
        var game = new EventGame(5, hoursIn: 50);
        Manager.CheckForTournaments();
        game.World.Run(1);
        Manager.UpdateTournamentEntryScore(15);
        int points = 0;
        LevelEvents.Current.FirstWin += win => points = LeaguePoints.ForStars(win.Stars, win.MovesLeft);

        game.Enter().Play();
        LevelScreen.Board.Counters.levelScore = 100;
        LevelScreen.Hud.moveCount = 15;
        LevelScreen.Win();
        game.WaitFor("Boost");
        Assert.True(points > 5, $"{points}");
        Assert.Equal(15 + points, StarTournamentController.instance.TournamentTotalScore);

        Manager.IncrementLeagueScoreLevel5();
        Assert.Equal(15 + points, StarTournamentController.instance.TournamentTotalScore);
    }

    private static void MakeSpecial(SpecialType type, bool fromMatch = true)
    {
        var board = LevelScreen.Board;
        board.Start(board.AddPowerEffectToCandy(board._BlockList.SelectMany(static row => row).First(static cell => cell._Candy is not null), type, downgrade: fromMatch));
    }

    /// <summary>Starts on the map in a run's entry phase, with the leagues' popups only.</summary>
    private void Begin(DateTime now, int minimumLevel = 0)
    {
        _now = now;
        _game = new(_store, level: 1, clock: () => _now);
        MapEvents.Current.PopupSources.RemoveAll(static source => source.Method.DeclaringType!.Namespace != typeof(LeagueManager).Namespace);
        FirebaseController.remoteConfig.league_tournament_min_level = minimumLevel;
        MapLoop.LeaveLevel();
        _game.WaitForInput(EpisodeScreenManager.ScreenName);
        Manager.CheckForTournaments();
        _game.World.Run(1);
    }

    private void Join(DateTime now)
    {
        Begin(now);
        Manager.UpdateTournamentEntryScore(20);
        CloseAll();
    }

    /// <returns>Whether the result showed the league's standing.</returns>
    private bool WinAndLeave()
    {
        LevelScreen.Win();
        _game.WaitForInput("LevelComplete");
        bool showsStanding = StackManager.instance.PeekScreen()!.GetBelow<LeagueResultBadge>()!.box.IsRunning;
        Leave();
        return showsStanding;
    }

    private void Leave()
    {
        _game.Press("btn-close");
        Assert.True(_game.World.RunUntil(static () => EpisodeScreenManager.instance is { IsRunning: true, isNormalFlowRunning: false }, 30));
    }

    /// <returns>The names of the windows that opened on the map and were closed.</returns>
    private List<string> CloseAll(string until = EpisodeScreenManager.ScreenName)
    {
        List<string> closed = [];
        while (_game.World.RunUntil(static () => LevelScreen.Top != EpisodeScreenManager.ScreenName && InputController.canInput, 5) && LevelScreen.Top != until)
        {
            closed.Add(LevelScreen.Top);
            Assert.True(closed.Count < 10, string.Join(", ", closed));
            _game.PressBack();
        }
        Assert.Equal((until, 0), (LevelScreen.Top, _game.World.Log.ErrorCount));
        return closed;
    }
}
