using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Accounts.Legal;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Tests.Cloud;

namespace Tundrelle.Game.Tests.Accounts;

public class ConsentTests
{
    private readonly TestServer _server = new();
    private readonly RecordingHttp _http = new();

    [Fact]
    public void Without_the_players_consent_nothing_is_sent_until_they_give_it_again()
    {
        var game = Start().Open("SettingsScreen").Click("btn-consent");
        Assert.StartsWith("Without your consent nothing is sent.", game.TextOf("txt-content"));
        Forget();
        Earn(70);
        game = Start(game.Quit());
        Earn(20);
        game.Run(60);
        Assert.Empty(_server.Requests);
        Assert.Empty(_http.Requests);

        game.Open("SettingsScreen").Click("btn-consent");
        Earn(10);
        game.Run(5);
        Assert.Equal(UserProfile.CurrencyBalance, _server.Profile(UserProfile.uniqueId).Int("Gold", 0));
    }

    [Fact]
    public void Requests_that_wait_while_the_consent_is_withdrawn_are_not_sent()
    {
        var game = Start();
        Forget();
        _server.Gate.Reset();
        for (int i = 0; i < 3; i++)
            CloudLink.Current.Ask(static call => call.Tables.Scan(Schema.Constants));
        game.World.Step();
        GDPRController.HasRefused = true;
        _server.Gate.Set();
        game.Run(1);
        Assert.InRange(_server.Requests.Count, 0, 1);
    }

    [Fact]
    public void An_erasure_can_be_requested_without_the_consent()
    {
        Start().Open("SettingsScreen").Click("btn-consent", "btn-positive", "btn-legal", "btn-erase", "btn-request");
        Assert.NotNull(ErasureRequest.Deadline);
        Assert.Single(_server.Tables.Scan(Schema.ErasureRequests).Value);
    }

    private static void Earn(int coins) => UserProfile.AddCurrency(coins, GoldType.Free);

    private AccountGame Start(IStore? store = null) => new(store, _server.BackEnd(isRemote: true), unlock: store is null ? 9 : null, http: _http);

    private void Forget()
    {
        _server.Requests.Clear();
        _http.Requests.Clear();
    }
}
