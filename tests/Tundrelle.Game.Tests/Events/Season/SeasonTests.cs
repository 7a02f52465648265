using Tundrelle.Engine.Storage;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Season;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Cloud;
using Tundrelle.Game.Tests.Events.LevelTournaments;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events.Season;

/// <summary>An operator's season, played through the windows on the fixed levels.</summary>
public sealed class SeasonTests
{
    private const string Map = EpisodeScreenManager.ScreenName, ListWindow = "CandyTournament_leaderboard", Winner = "CandyTournament_Winner";

    private static readonly DateTime s_start = new(2041, 5, 1, 8, 0, 0, DateTimeKind.Utc), s_end = s_start.AddDays(3);
    private static readonly Row s_key = Schema.Seasons.Key("7");

    private readonly TestServer _server = new();
    private readonly MemoryStore _store = new();
    private DateTime _now = s_start;
    private LevelScreen _game = null!;

    public SeasonTests() => _server.Tables.Put(Schema.Seasons, s_key.With(new()
    {
        ["StartDate"] = ServerTime.Write(s_start),
        ["EndDate"] = ServerTime.Write(s_end),
        ["UserLimit"] = 1000,
        ["SloatLimit"] = 20,
        ["Reward_1"] = "Coin_100",
        ["Reward_2"] = "Coin_50",
        ["Reward_4"] = "Coin_20",
        ["Reward_5"] = "Coin_5",
    }));

    private static CandyTournamentController Season => CandyTournamentController.instance;

    private static GhostElement Ghosts => LevelScreen.Board.Elements.Get<GhostElement>();

    private static Leaderboard List => StackManager.instance.PeekScreen()!.GetBelow<Leaderboard>()!;

    private static string HudScore
        => LevelScreen.Hud.Object.GetBelow<GhostCandyScoreUpdate_Gameplay>()!.box is { IsRunning: true } box ? box.scoreText!.Text : "hidden";

    private Row OwnRow => _server.Tables.Get(Schema.SeasonSlots, Schema.SeasonSlots.Key(UserProfile.uniqueId, "7")).Value!;

    [Fact]
    public void A_season_leads_from_the_join_to_one_prize_despite_kills_and_lost_answers()
    {
        Launch();
        _game.WaitForInput("CandyTournamentStartScreen");
        _game.Press("btn-play");
        _game.WaitForInput("UserAvatarSelection");
        _game.PressBack();
        _game.WaitForInput("BoostScreen");
        _game.Press("btn-play");
        _game.WaitForBoard();
        Assert.True(Ghosts.isThemeAvailable);
        ClearGhosts(4);
        Assert.Equal("4", HudScore);
        _server.IsReachable = false;
        LevelScreen.Win();
        _game.WaitForInput("LevelComplete");
        Assert.Equal("4", StackManager.instance.PeekScreen()!.GetBelow<GhostTournamentScore>()!.box.scoreText!.Text);
        Assert.Equal(0, OwnRow.Int("Score"));

        _server.IsReachable = true;
        Launch();
        Assert.Equal((Map, 4, 1), (LevelScreen.Top, OwnRow.Int("Score"), _server.Tables.Get(Schema.Seasons, s_key).Value!.Int("UserCount")));

        AddRivals(9);
        int coins = UserProfile.CurrencyBalance;
        _now = s_end;
        _game.WaitForInput(Winner);
        _server.Loses = static (_, request) => request == $"Update {Schema.SeasonSlots.Name}";
        _game.Press("btn-claim");
        _game.WaitForInput("CommonPopup");
        Assert.Equal((1, coins), (OwnRow.Int("isClaim"), UserProfile.CurrencyBalance));

        _server.Loses = static (_, _) => false;
        Launch(to: ListWindow);
        _game.Press("btn-close");
        _game.WaitForInput(Winner);
        _game.Press("btn-claim");
        _game.WaitForInput(Map);
        Launch();
        Assert.Equal((Map, coins + 50, 0), (LevelScreen.Top, UserProfile.CurrencyBalance, Season.TournamentId));
    }

    [Theory]
    [InlineData(false, 0, false)]
    [InlineData(true, 1, false)]
    [InlineData(true, 0, true)]
    public void The_season_needs_a_theme_and_a_player_past_its_level(bool hasTheme, int minLevel, bool joins)
    {
        Launch(hasTheme, minLevel);
        Assert.Equal((joins, joins), (Season.isTournamentStarted, _game.World.Find("btnCandyTournament")?.IsActiveInScene == true));
    }

    [Fact]
    public void A_joined_season_goes_on_to_its_prize_when_the_theme_has_ended()
    {
        Join();
        Launch(hasTheme: false);
        _game.Play(1);
        Assert.True(Ghosts.isThemeAvailable);
        ClearGhosts(3);
        WinAndLeave();
        Assert.Equal(3, OwnRow.Int("Score"));

        _now = s_end;
        Launch(hasTheme: false, to: ListWindow);
        _game.Press("btn-close");
        _game.WaitForInput(Winner);
        int coins = UserProfile.CurrencyBalance;
        _game.Press("btn-claim");
        _game.WaitForInput(Map);
        Assert.Equal(coins + 100, UserProfile.CurrencyBalance);
    }

    [Fact]
    public void A_season_that_ends_while_somebody_else_plays_the_next_one_pays_its_own_prize()
    {
        Join();
        string own = UserProfile.uniqueId;
        _now = s_end;
        _server.Tables.Put(Schema.Seasons, Schema.Seasons.Key("8").With(new()
        {
            ["StartDate"] = ServerTime.Write(s_end),
            ["EndDate"] = ServerTime.Write(s_end.AddDays(3)),
            ["UserLimit"] = 1000,
            ["SloatLimit"] = 20,
            ["Reward_1"] = "Coin_7",
        }));
        DataBaseManager.instance.ChangeAccount("another", isAnotherUser: true);
        _game.World.Run(2);
        Assert.Equal(8, Season.TournamentId);

        DataBaseManager.instance.ChangeAccount(own, isAnotherUser: true);
        _game.World.Run(2);
        Assert.Equal((7, 100), (Season.TournamentId, Assert.Single(Season.Prize!).Value));
    }

    [Fact]
    public void The_last_place_of_a_season_goes_to_one_of_two_players()
    {
        Launch();
        _server.Tables.Update(Schema.Seasons, s_key, new() { Set = new() { ["UserCount"] = 999 } });
        var season = new CandyTournamentDetails(_server.Tables.Get(Schema.Seasons, s_key).Value!);
        List<bool> hasJoined = [];
        foreach (string player in new[] { "test:ann", "test:bob" })
        {
            CloudLink.Current.ChangeAccount(player);
            DataBaseManager.instance.checkForTournamentSlotEntry(SlotTables.Season, SlotApplication.ForSeason(season, player, 0), slot => hasJoined.Add(slot.Value is not null));
            Device.Settle(_game.World);
        }
        Assert.Equal([true, false], hasJoined);
    }

    [Fact]
    public void Each_rank_has_the_prize_of_its_group()
    {
        Launch();
        Assert.Equal(
            ["", "Coin_100", "Coin_50", "", "Coin_20", "Coin_20", "Coin_20", "Coin_5", "Coin_5", "Coin_5", "Coin_5", ""],
            Enumerable.Range(0, 12).Select(CandyTournamentController.GetCurrentUserRewards));
    }

    [Fact]
    public void A_replay_has_ghosts_that_earn_nothing_and_a_loss_puts_them_at_stake()
    {
        Join();
        _game.Play(1);
        ClearGhosts(2);
        AddRivals(9);
        WinAndLeave();
        Assert.Equal(2, Season.UserRank);
        _game.Play(1);
        ClearGhosts(3);
        Assert.Equal((true, "hidden"), (Ghosts.isThemeAvailable, HudScore));
        WinAndLeave();

        _game.Play(2);
        ClearGhosts(5);
        Assert.Equal("7", HudScore);
        LevelScreen.Lose();
        _game.WaitForInput("RescueScreen-Ad");
        Assert.Equal(("5", 2), (StackManager.instance.PeekScreen()!.GetBelow<GhostStake>()!.count.Text, Season.TournamentTotalScore));
    }

    [Fact]
    public void A_season_that_ends_in_a_level_stops_counting_and_shows_the_list_before_the_prize()
    {
        Join();
        _game.Play(1);
        ClearGhosts(2);
        _now = s_end;
        _game.World.Run(2);
        Assert.Equal(("hidden", false), (HudScore, Ghosts.ShowGhostTournamentParticle));
        WinAndLeave(to: ListWindow);
        Assert.Equal(0, Assert.Single(List.Rows).Score);
        _game.Press("btn-close");
        _game.WaitForInput(Winner);
    }

    [Fact]
    public void A_prize_that_was_left_unclaimed_is_offered_again_after_a_sync_in_a_level()
    {
        Join();
        _now = s_end;
        _game.WaitForInput(Winner);
        _game.PressBack();
        _game.WaitForInput(Map);
        _game.Play(1);
        DataBaseManager.instance.GetUserProfileData("");
        WinAndLeave(to: ListWindow);
    }

    [Fact]
    public void The_list_climbs_from_the_rank_last_shown_and_gives_way_to_the_closing_notice()
    {
        Join();
        AddRivals([.. Enumerable.Repeat(30, 10), 10]);
        _game.Press("btnCandyTournament");
        _game.WaitForInput(ListWindow);
        Assert.True(List.Rows[0].IsOwn);
        _game.World.Run(6);
        Assert.Equal((true, 12), (List.Rows[^1].IsOwn, List.Rows[^1].Rank));

        _now = s_end;
        _game.WaitForInput("CandyTournamentClosedScreen");
        Assert.Equal(0, Season.TournamentId);
        _game.Press("btn-ok");
        _game.WaitForInput(Map);
    }

    [Fact]
    public void A_list_that_never_comes_is_reported_after_fifteen_seconds()
    {
        Join();
        _server.Loses = static (_, _) => true;
        _game.Press("btnCandyTournament");
        _game.World.Run(13);
        Assert.True(List.IsLoading);
        _game.World.Run(3);
        Assert.True(List.HasConnectionError);
    }

    [Fact]
    public void A_five_level_event_banks_its_ghosts_until_it_is_won()
    {
        // In this hour the shipped calendar has a five-level event and a season.
        var game = new EventGame(5, hoursIn: 49).Enter();
        UserProfile.ThemeAvailble = true;
        Season.InitTournament();
        LevelEvents.Current.Opened += static _ => ClearGhosts(2);
        game.Win(4);
        Assert.Equal((0, 8, 2), (Season.TournamentTotalScore, SeasonGhosts.Bank.Total, SeasonGhosts.Bank.OfLevel(3)));
        game.Win(1);
        Assert.Equal((10, 0), (Season.TournamentTotalScore, SeasonGhosts.Bank.Total));
    }

    /// <summary>Each counts as if it had become a special, which leaves the board still.</summary>
    private static void ClearGhosts(int count)
    {
        foreach (var cell in LevelScreen.Board.Cells.Where(static cell => cell._Candy?.Kind == CandyKind.Plain).Take(count))
        {
            Ghosts.GenerateGhostCandy(cell._Candy!);
            cell._Candy!.Piece!.OnSpecial(CandyKind.Wrapped);
        }
    }

    /// <summary>Starts the game anew on what the device has stored, and syncs on the map, where only the season has popups.</summary>
    private void Launch(bool hasTheme = true, int minLevel = 0, string to = Map)
    {
        _game = new(_store, level: 1, clock: () => _now, addFeature: () => CloudLink.Use(_server.BackEnd()));
        MapEvents.Current.PopupSources.RemoveAll(static source => source.Method.DeclaringType!.Namespace != typeof(SeasonGhosts).Namespace);
        MapLoop.LeaveLevel();
        _game.WaitForInput(to);
        (UserProfile.ThemeAvailble, FirebaseController.remoteConfig.candy_tournament_min_level) = (hasTheme, minLevel);
        DataBaseManager.instance.GetUserProfileData("");
        _game.World.Run(2);
    }

    private void Join()
    {
        Launch();
        foreach (string window in new[] { "CandyTournamentStartScreen", "UserAvatarSelection" })
        {
            _game.WaitForInput(window);
            _game.PressBack();
        }
        _game.WaitForInput(Map);
    }

    private void AddRivals(params int[] scores) => _server.Tables.PutMany(Schema.SeasonSlots,
        [.. scores.Select((score, n) => OwnRow.With(new() { ["Unique_Id"] = $"rival {n}", ["Score"] = score }))]);

    private void WinAndLeave(string to = Map)
    {
        LevelScreen.Win();
        _game.WaitForInput("LevelComplete");
        _game.Press("btn-close");
        _game.WaitForInput(to);
    }
}
