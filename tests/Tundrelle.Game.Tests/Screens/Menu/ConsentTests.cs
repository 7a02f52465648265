using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Menu;

namespace Tundrelle.Game.Tests.Screens.Menu;

public class ConsentTests
{
    private static GDPR_Data Record => GDPRController.UserGDPR_Data;

    [Fact]
    public void Nothing_starts_before_consent()
    {
        var game = new StartedGame();
        game.PressBack();
        game.World.Run(10);
        Assert.Null(UserProfile.instance);
        Assert.Equal(("", false), (StartedGame.Top, MainScene.isGameLoaded));
        Assert.Null(game.World.Find("btn-play"));
    }

    [Fact]
    public void Agreeing_without_the_question_frees_the_back_key_too()
    {
        var game = new StartedGame(language: "de_DE.UTF-8");
        game.World.FindComponent<MainScene>()!.OnConsentAgreeButtonPressed();
        game.World.Run(1);
        game.ToMenu().PressBack();
        Assert.Equal("QuitConfirm-Game", StartedGame.Top);
    }

    [Theory]
    [InlineData("de_AT.UTF-8", null, true)]
    [InlineData("en-GB", null, true)]
    [InlineData("bg-BG", null, true)]
    [InlineData("sq-XK", null, true)]
    [InlineData("pl-PL", null, true)]
    [InlineData("de-CH", null, false)]
    [InlineData("de", null, false)]
    [InlineData("fr-FR", "USD", false)]
    [InlineData("en_US@rg=iezzzz", null, true)]
    [InlineData("en-US", "HRK", true)]
    [InlineData("en-US", "eur", false)]
    public void The_stores_currency_or_else_the_region_tells_a_European(string region, string? currency, bool isEuropean)
    {
        _ = new World(new WorldOptions { Language = "en-US", Region = region });
        if (currency is not null)
            GDPRController.instance.checkCountry(currency);
        Assert.Equal(isEuropean, GDPRController.instance.isEuropeCountry);
    }

    [Fact]
    public void A_European_must_answer_about_adverts_and_is_asked_again_after_an_interruption()
    {
        var store = new MemoryStore();
        var game = new StartedGame(store, "en-IE");
        game.Click("btn-accept");
        game.PressBack();
        game.Click("btn-no-thanks");
        game.Click("btn-no");
        Assert.Equal("GDPR_Personalized", StartedGame.Top);
        Assert.Null(UserProfile.instance);
        game.World.Quit();

        game = new StartedGame(store, "en-IE");
        game.Click("btn-accept");
        game.Click("btn-no-thanks");
        game.Click("btn-yes");
        game.ToMenu().World.Quit();

        _ = new StartedGame(store, "en-IE");
        Assert.Equal("MainMenu", StartedGame.Top);
        Assert.Equal((true, true, false, true), (Record.ConsentReceived, Record.GDPR_user, Record.ads_personalized_status, Record.ads_personalized_modified));
    }

    [Fact]
    public void A_refusal_before_accepting_counts_only_when_confirmed()
    {
        var game = new StartedGame(language: "en-IE");
        game.Click("btn_Terms");
        game.Click("toggle-yes");
        game.Click("toggle-no");
        game.PressBack();
        Assert.Equal((true, true), (Record.ads_personalized_status, game.World.Find("toggle-yes")!.Get<Toggle>()!.IsOn));

        game.Click("toggle-no");
        game.Click("btn-yes");
        game.ToMenu();
        Assert.Equal(0, game.World.Preferences.GetInt("ads_personalized_status", 1));
    }

    [Theory]
    [InlineData("{}", "Nothing is sent")]
    [InlineData("""{ "WebHost": "games.example.org" }""", "web server")]
    [InlineData("""{ "DataBaseManager": { "IdentityPoolId": "eu-west-1:abc" } }""", "our cloud")]
    public void The_panel_says_what_is_sent(string settings, string words)
        => Assert.Contains(words, new StartedGame(settings: settings).World.FindComponent<ManageGDPRPanel>()!.txtSent!.Text);

    [Fact]
    public void The_player_code_is_stable_and_hides_the_id()
    {
        const string Uuid = "0a1b2c3d-4e5f-6789-abcd-ef0123456789";
        _ = new World();
        string code = GDPRController.instance.GetEncryptedUniqueId("eu-west-1:" + Uuid);
        Assert.Matches("^[a-z0-9-]{36}-[a-z0-9]{5}$", code);
        Assert.DoesNotContain(Uuid[..8], code);
        // The operator's guide undoes this disguise.
        Assert.StartsWith("qponmlkjihwv-utsr-qpon-wmvl-uktjsirh-", code);
        Assert.Equal(code, GDPRController.instance.GetEncryptedUniqueId("eu-west-1:" + Uuid));
        Assert.Equal("plain", GDPRController.instance.GetEncryptedUniqueId("plain"));
    }
}
