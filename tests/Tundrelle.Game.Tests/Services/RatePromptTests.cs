using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Tests.Profile;

namespace Tundrelle.Game.Tests.Services;

public class RatePromptTests
{
    private const string WithStore = """{ "RateUsURL_google": "https://example.org/rate" }""";

    [Theory]
    [InlineData(WithStore, 1, true)]
    [InlineData(WithStore, 0, false)]
    [InlineData("{}", 1, false)]
    public void The_prompt_needs_a_store_address_and_the_remote_switch(string settings, int remoteSwitch, bool isEnabled)
    {
        _ = new ProfileWorld();
        KeyManager.Initialize(settings);
        FirebaseController.remoteConfig.rate_flow_enable = remoteSwitch;
        Assert.Equal(isEnabled, RateUs_Manage.IsRateUSFlowEnabled());
    }

    [Fact]
    public void A_player_who_said_later_is_asked_again_in_the_third_session_after()
    {
        var game = new ProfileWorld();
        game.World.Preferences.SetInt("SessionCount", 8);
        RateUs_Manage.Postpone(RateRefusal.Later);
        foreach (bool isEnabled in (bool[])[false, false, true])
        {
            game = game.Restart();
            KeyManager.Initialize(WithStore);
            _ = SessionManager.instance;
            Assert.Equal(isEnabled, RateUs_Manage.IsRateUSFlowEnabled());
        }
    }
}
