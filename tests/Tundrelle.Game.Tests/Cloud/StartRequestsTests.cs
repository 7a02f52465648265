using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Accounts;

namespace Tundrelle.Game.Tests.Cloud;

/// <summary>Players start the game often, and the operator pays for each request.</summary>
public class StartRequestsTests
{
    private readonly TestServer _server = new();

    [Theory]
    [InlineData(10, "")]
    [InlineData(5000, "Query tdl_tournamentslot, ")]
    public void A_start_without_news_lists_nothing_and_writes_nothing(int level, string ofTheLeague)
    {
        var calendar = OperatorCalendar.Of(ShippedContent.All)!;
        OperatorRows.FillStanding(_server.Tables, calendar);
        OperatorRows.Schedule(_server.Tables, calendar, AccountGame.FirstDay, AccountGame.FirstDay.AddDays(30));
        OperatorDigest.Write(_server.Tables, _server.Objects, AccountGame.FirstDay);
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: level);
        game.Run(3);
        LeagueManager.instance.UpdateTournamentEntryScore(100);
        game.Run(3);
        for (int start = 1; start <= 2; start++)
        {
            _server.Requests.Clear();
            game = new(game.Quit(), _server.BackEnd());
            game.Run(5);
        }

        Assert.Equal($"Scan tdl_constants, Get tundrelle_userprofile, {ofTheLeague}Get remote-config.json", string.Join(", ", _server.Requests));
    }

    [Fact]
    public void The_search_for_new_episodes_waits_for_a_slow_digest()
    {
        var device = new Device(_server.BackEnd(isRemote: true));
        OperatorDigest.Write(_server.Tables, _server.Objects, device.World.UtcNow);
        UserProfile.lastUnlokedLevel = UserProfile.TotalLevels;
        _server.Gate.Reset();
        device.Cloud.CallOnSessionUpdate();
        device.World.Run(2);
        _server.Gate.Set();
        device.Settle();

        Assert.True(device.Cloud.CheckedForRuntimeEpisodeData);
        Assert.DoesNotContain("Get tdl_episode_updates", _server.Requests);
    }
}
