using Tundrelle.Aws;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Tests.Cloud;

namespace Tundrelle.Game.Tests.Events.Leagues;

public sealed class CrowdTests
{
    /// <summary>Gold players: in a slot of 20 four move up and ranks 15 to 20 move down; in a small slot five move up.</summary>
    [Theory]
    [InlineData(60, 20, 4, 15, false)]
    [InlineData(12, 7, 5, 6, true)]
    public void Players_who_join_at_once_fill_slots_see_one_ranking_and_are_paid_once(int count, int slotLimit, int lastUp, int firstDown, bool onAws)
    {
        var settings = onAws ? Moto.NewSettings() : null;
        var server = new TestServer();
        var tables = settings is null ? server.Tables : Moto.Operator(settings).Tables;
        // A server that has seen this test keeps its runs and players, so each run has an id and dates of its own.
        int earlier = tables.Scan(Schema.LeagueRuns).Value.Count;
        var run = new LeagueRun(tables, slotLimit, LeagueRun.Id + earlier, startDay: 10 * earlier);
        BackEnd Connect(int n) => settings is null ? new("test", tables, server.Objects, new EmbeddedIdentity(new((ulong)n)), IsRemote: true) : Moto.Open(settings);
        List<LeagueWorld> players = [.. Enumerable.Range(1, count).Select(n => new LeagueWorld(Connect(n), run, seed: (ulong)n, league: LeagueType.Gold))];
        int coins = players[0].Coins;

        foreach (var player in players)
            player.Manager.UpdateTournamentEntryScore(ScoreOf(player));
        LeagueWorld.SettleAll(players);
        run.Now = run.End;
        LeagueWorld.SettleAll(players);

        var slots = players.GroupBy(player => run.RowOf(player)!.Int("SlotNo")).OrderBy(static slot => slot.Key).ToList();
        Assert.Equal(players.Chunk(slotLimit).Select(static slot => slot.Length), slots.Select(static slot => slot.Count()));
        Assert.Equal(count, run.UserCount);
        Dictionary<LeagueWorld, int> ranks = [];
        foreach (var slot in slots)
        {
            var scores = slot.ToDictionary(static player => player.Id, ScoreOf);
            foreach (var player in slot)
            {
                Assert.Equal(scores, player.Star.lstTournamentPlayersDetails.ToDictionary(static row => row.Unique_Id, static row => row.Score));
                ranks[player] = 1 + scores.Values.Count(score => score > scores[player.Id]);
            }
        }

        foreach (var player in players)
        {
            player.Star.SetClaimForOthers();
            player.Star.CallClaim(static _ => { });
            player.Star.CallClaim(static _ => { });
        }
        LeagueWorld.SettleAll(players);

        foreach (var (player, rank) in ranks)
        {
            var league = rank <= lastUp ? LeagueType.Emerald : rank >= firstDown ? LeagueType.Silver : LeagueType.Gold;
            Assert.Equal((coins + LeagueRun.PrizeOf(rank), league, 1), (player.Coins, player.Manager.CurrentLeagueType, run.RowOf(player)!.Int("isClaim")));
            Assert.Equal($"{league}", tables.Get(Schema.Profiles, Schema.Profiles.Key(player.Id)).Value!.Text("CurrentLeague"));
        }

        // Two of three players tie, so that every rank with a prize comes up in some slot.
        int ScoreOf(LeagueWorld player) => LeagueRun.EntryScore + 2 * players.IndexOf(player) / 3;
    }
}
