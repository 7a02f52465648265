using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Cloud;

namespace Tundrelle.Game.Tests.Events.Leagues;

/// <summary>One player's way through a run, with a connection that fails.</summary>
public sealed class LeagueRunTests
{
    private const string SlotUpdate = "Update tdl_tournamentslot";

    private readonly TestServer _server = new();
    private readonly LeagueRun _run;

    public LeagueRunTests() => _run = new(_server.Tables);

    [Theory]
    [InlineData(LeagueType.Silver, 14, "", 7, 1)]
    [InlineData(LeagueType.Silver, 14, "", 8, -1)]
    [InlineData(LeagueType.Ruby, 14, "", 1, 0)]
    [InlineData(LeagueType.Silver, 20, "Gold_15;Silver", 2, 1)]
    [InlineData(LeagueType.Silver, 20, "Gold_15", 9, 0)]
    [InlineData(LeagueType.Silver, 20, "Gold_15", 10, -1)]
    [InlineData(LeagueType.Silver, 15, "Silver_50;Silver_5", 1, 1)]
    [InlineData(LeagueType.Silver, 15, "Silver_50;Silver_5", 2, 0)]
    public void A_final_rank_moves_the_player(LeagueType league, int players, string up, int rank, int move)
    {
        var manager = new LeagueWorld(_server.BackEnd(), _run, league: league).Manager;
        manager.SetUpGradeAndDeGradeValues(up, "");
        Assert.Equal(move, manager.GetMove(rank, players));
    }

    [Fact]
    public void Entry_points_outlast_a_restart_but_not_the_run()
    {
        var player = Restart(Start().Win(12));
        Assert.Equal((true, 12), (player.Manager.DoEntryCountStarted, player.Manager.CurrentScoreForTournamentEntry));

        _run.Now = _run.End.AddMinutes(-119);
        player.Win(50);
        Assert.True(player.Manager.doShowEntryCloseScreen);
        Assert.Null(_run.RowOf(player));

        _run.Now = new LeagueRun(_server.Tables, id: 8, startDay: 3).Now;
        player.Sync();
        Assert.Equal((true, 0), (player.Manager.DoEntryCountStarted, player.Manager.CurrentScoreForTournamentEntry));
    }

    [Fact]
    public void Wins_past_the_entry_score_without_a_connection_give_one_hammer_and_all_count()
    {
        var player = Start();
        _server.IsReachable = false;
        Assert.True(player.Win(20).Manager.doShowEntryRewardScreen);
        player.Manager.GrantEntryReward();
        Assert.False(player.Win(5).Manager.doShowEntryRewardScreen);

        _server.IsReachable = true;
        player.Sync();
        Assert.Equal((true, 25), (player.Star.isTournamentStarted, _run.RowOf(player)!.Int("Score")));
    }

    [Fact]
    public void An_entry_reward_that_was_not_shown_during_its_run_is_paid_without_a_welcome_to_the_next()
    {
        var player = Start().Win(20);
        int hammers = UserProfile.instance!.GetPowerCount(PowerId.Hammer);
        Finish(player);
        player.Claim();

        _run.Now = new LeagueRun(_server.Tables, id: 8, startDay: 3).Now;
        player.Sync();
        Assert.Equal((true, false), (player.Manager.DoEntryCountStarted, player.Manager.doShowEntryRewardScreen));
        Assert.Equal(hammers + 1, UserProfile.instance!.GetPowerCount(PowerId.Hammer));
    }

    [Fact]
    public void A_join_whose_answer_is_lost_is_resumed_even_after_the_end()
    {
        var player = Start();
        _server.Loses = static (_, request) => request == "Put tdl_tournamentslot";
        Assert.False(player.Win(20).Star.isTournamentStarted);

        _run.Now = _run.End;
        Assert.True(Restart(player).Star.doShowRewardScreen);
        Assert.Equal(1, _run.UserCount);
    }

    [Fact]
    public void Overlapping_joins_and_a_second_device_keep_the_players_row()
    {
        var home = Start();
        var away = Start(playerId: home.Id);
        home.Manager.UpdateTournamentEntryScore(20);
        home.Win(5).Win(40);
        Assert.Equal(65, away.Win(20).Star.TournamentTotalScore);
        Assert.Equal((65, 1), (_run.RowOf(home)!.Int("Score"), _run.UserCount));
        Assert.Equal(65, Start(playerId: home.Id).Star.TournamentTotalScore);
    }

    [Fact]
    public void Points_won_without_a_connection_are_sent_after_a_restart()
    {
        var player = Start().Win(20);
        _server.IsReachable = false;
        player.Win(9);
        _server.IsReachable = true;
        Assert.Equal(29, Restart(player).Star.TournamentTotalScore);
        Assert.Equal(29, _run.RowOf(player)!.Int("Score"));
    }

    [Fact]
    public void Points_that_did_not_reach_the_server_are_sent_before_the_final_list_is_read()
    {
        var player = Start().Win(20);
        _server.IsReachable = false;
        player.Win(9);
        _server.IsReachable = true;
        Finish(player);
        Assert.Equal((true, 29, 29), (player.Star.doShowRewardScreen, player.Star.TournamentTotalScore, _run.RowOf(player)!.Int("Score")));
    }

    [Fact]
    public void Points_that_an_event_hands_over_after_a_start_without_a_connection_reach_the_run()
    {
        var player = Start().Win(20);
        var bank = LeaguePoints.BankOf(LeaderBoardTournaments.Star);
        bank.Deposit(5, 15);
        player.Settle();
        _server.IsReachable = false;
        player = Restart(player);
        Assert.True(bank.IsRunning());
        player.Manager.IncrementLeagueScoreLevel5();
        _server.IsReachable = true;
        player.Sync();
        Assert.Equal(35, _run.RowOf(player)!.Int("Score"));
    }

    [Fact]
    public void A_run_joined_while_the_clock_was_ahead_gives_way_to_the_present_one_until_it_begins()
    {
        var player = Start().Win(20);
        var begin = _run.Now;

        _run.Now = new LeagueRun(_server.Tables, id: 6, startDay: -30).Now;
        player = Restart(player);
        Assert.Equal((true, 0), (player.Manager.DoEntryCountStarted, player.Star.TournamentId));

        _run.Now = begin;
        player.Sync();
        Assert.Equal((true, 20), (player.Star.isTournamentStarted, player.Star.TournamentTotalScore));
    }

    [Fact]
    public void A_player_called_You_is_listed_under_the_short_id()
    {
        var player = Start();
        player.World.Preferences.SetString("GameUserName", "You");
        Assert.EndsWith(_run.RowOf(player.Win(20))!.Text("UserName"), player.Id, StringComparison.Ordinal);
    }

    [Fact]
    public void Another_account_does_not_inherit_the_run()
    {
        var (player, other) = (Start().Win(20), Start().Id);
        player.World.Shared<DataBaseManager>().GetUserProfileData(other);
        player.Settle();
        Assert.Equal((0, 0, true), (player.Star.TournamentId, player.Star.TournamentTotalScore, player.Manager.DoEntryCountStarted));
    }

    [Fact]
    public void A_claim_whose_answer_is_lost_is_paid_to_its_device_only()
    {
        var home = Start().Win(20);
        var away = Start(playerId: home.Id, seed: 2);
        int coins = home.Coins;
        Finish(home, away);
        _server.Loses = static (_, request) => request == SlotUpdate;
        Assert.Equal((RequestStatus.Exception, coins), (home.Claim(), home.Coins));

        _server.Loses = static (_, _) => false;
        Assert.Equal((RequestStatus.Success, coins, 0), (away.Claim(), away.Coins, away.Star.TournamentId));
        home = Restart(home);
        Assert.Equal((RequestStatus.Success, coins + LeagueRun.PrizeOf(1)), (home.Claim(), home.Coins));
    }

    [Theory]
    [InlineData(true, 99)]
    [InlineData(false, 0)]
    public void The_prize_is_asked_for_again_before_the_claim_and_a_missing_one_pays_nothing(bool hasPrizeRow, int prize)
    {
        var player = Start().Win(20);
        int coins = player.Coins;
        if (!hasPrizeRow)
            _server.Tables.Delete(Schema.StarPrizes, Schema.StarPrizes.Key("Bronze", 1));
        _server.Loses = static (_, request) => request == "Get tdl_Star_league_rewards";
        Finish(player);
        Assert.Equal((RequestStatus.Exception, 0), (player.Claim(), _run.RowOf(player)!.Int("isClaim")));

        _server.Loses = static (_, _) => false;
        Assert.Equal((RequestStatus.Success, coins + prize), (player.Claim(), player.Coins));
        Assert.Null(player.Star.Prize);
    }

    [Fact]
    public void A_second_row_of_a_player_neither_counts_nor_keeps_the_prize_back()
    {
        var player = Start().Win(20);
        int coins = player.Coins;
        var own = _run.RowOf(player)!;
        _server.Tables.PutMany(Schema.LeagueSlots,
        [
            own.With(new() { ["Tournament_Id"] = "07", ["Score"] = 1 }),
            own.With(new() { ["Unique_Id"] = "rival", ["Score"] = 5 }),
            own.With(new() { ["Unique_Id"] = "rival", ["Tournament_Id"] = "07", ["Score"] = 90 }),
        ]);
        Finish(player);
        Assert.Equal((RequestStatus.Success, coins + LeagueRun.PrizeOf(1), 0), (player.Claim(), player.Coins, player.Star.TournamentId));
    }

    [Fact]
    public void A_league_that_the_server_missed_is_sent_again_and_not_taken_back()
    {
        var player = Start().Win(20);
        _server.SetProfile(player.Id, new() { ["CurrentLeague"] = "Bronze" });
        Finish(player);
        player.Star.CallClaim(_ => _server.IsReachable = false);
        player.Settle();
        Assert.Equal("Bronze", _server.Profile(player.Id).Text("CurrentLeague"));

        _server.IsReachable = true;
        Assert.Equal(LeagueType.Silver, Restart(player).Manager.CurrentLeagueType);
        Assert.Equal(LeagueType.Silver, Start(playerId: player.Id).Manager.CurrentLeagueType);
    }

    /// <summary>Device and tables lie in one folder, as with the embedded back end, so a kill may fall between any two of their writes.</summary>
    [Fact]
    public void A_kill_after_any_write_of_the_claim_pays_and_moves_once()
    {
        var store = new RecordingStore();
        var run = new LeagueRun(OnDevice(store).Tables);
        var player = new LeagueWorld(OnDevice(store), run, store).Win(20);
        int coins = player.Coins;
        run.Now = run.End;
        player.Settle();

        var kills = store.Record(() => player.Claim());
        Assert.True(kills.Count > 3);
        foreach (var folder in kills)
        {
            var again = new LeagueWorld(OnDevice(folder), run, folder, seed: 2);
            again.Claim();
            Assert.Equal((coins + LeagueRun.PrizeOf(1), LeagueType.Silver, 0), (again.Coins, again.Manager.CurrentLeagueType, again.Star.TournamentId));
        }

        static BackEnd OnDevice(IStore folder)
            => new("test", new EmbeddedTables(folder), new EmbeddedObjects(folder), new EmbeddedIdentity(new(1)), IsRemote: false);
    }

    private LeagueWorld Start(string? playerId = null, ulong seed = 1) => new(_server.BackEnd(), _run, playerId: playerId, seed: seed);

    private LeagueWorld Restart(LeagueWorld player) => new(_server.BackEnd(), _run, player.World.Store);

    private void Finish(params LeagueWorld[] devices)
    {
        _run.Now = _run.End;
        LeagueWorld.SettleAll(devices);
    }
}
