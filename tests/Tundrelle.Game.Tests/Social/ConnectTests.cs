using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Social;
using Tundrelle.Game.Social.Connect;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;
using static Tundrelle.Game.Tests.Social.FriendsGame;

namespace Tundrelle.Game.Tests.Social;

public class ConnectTests
{
    [Theory]
    [InlineData("SettingsScreen", "btn-facebook")]
    [InlineData("SettingsScreen", "btn-save-progress")]
    [InlineData("BoostScreen", "FacebookPanel")]
    [InlineData("Life-Refill-Zero-Ad", "btn-ask")]
    [InlineData("EpisodeUnlockPopup", "btn-share")]
    public void Without_a_network_no_window_offers_friends(string window, string part)
    {
        var game = MapLoop.OnMap();
        game.Open(window);

        Assert.False(MapLoop.Shows(part));
        Assert.Null(game.World.Find("btn-inbox"));
    }

    [Theory]
    [InlineData(true, true, "ConnectionSuccess", 65)]
    [InlineData(true, false, "ConnectionFail", 50)]
    [InlineData(false, true, "ConnectionFail", 50)]
    public void Saving_the_progress_tries_to_connect_while_online(bool isOnline, bool agrees, string state, int coins)
    {
        var game = OnMap(new FakeNetwork { Agrees = agrees });
        UserProfile.IsCloudReachable = () => isOnline;
        game.Open("SettingsScreen");
        game.Press("btn-save-progress");

        game.Press("btn-connect");
        game.World.Run(2);

        Assert.True(MapLoop.Shows(state) && MapLoop.Shows("btn-ok"));
        Assert.Equal(coins, UserProfile.CurrencyBalance);
    }

    [Theory]
    [InlineData("")]
    [InlineData("[1")]
    [InlineData("""{"error":{},"id":"me"}""")]
    [InlineData("""{"id":{},"name":"Ann"}""")]
    public void A_login_whose_profile_is_unreadable_can_be_left_after_ten_seconds(string profile)
    {
        var game = OnMap(new FakeNetwork { Answers = { ["/me"] = profile } });
        LoginToFacebook.Open();

        game.World.Run(9);
        Assert.False(MapLoop.Shows("btn-close"));
        game.World.Run(1);
        game.Press("btn-close");

        game.WaitForInput(EpisodeScreenManager.ScreenName);
        Assert.Equal((SocialAccount.NoId, 0), (SocialAccount.MeId, game.World.Log.ErrorCount));
    }

    [Fact]
    public void Friends_that_are_switched_on_during_a_run_can_be_connected()
    {
        var store = new MemoryStore();
        var first = OnMap(new FakeNetwork(), store: store);
        first.World.Preferences.SetInt("IsEnableFaceBook", 0);
        first.World.Run(1);
        first.World.Quit();

        var game = OnMap(new FakeNetwork(), store: store);
        game.World.Preferences.SetInt("IsEnableFaceBook", 1);
        game.LogIn();

        Assert.True(Manager.isUserLoggedIn());
    }

    [Fact]
    public void A_session_whose_profile_was_not_read_shows_the_logout_that_its_button_leads_to()
    {
        var game = OnMap(new FakeNetwork { Answers = { ["/me"] = "" } }).LogIn();

        var button = game.Open("SettingsScreen").GetBelow<AccountButton>()!;
        game.Press("btn-facebook");

        Assert.Equal((true, "FacebookLogout_Message"), (button.WhileLoggedIn!.Active, LevelScreen.Top));
    }

    [Fact]
    public void A_logout_brings_the_card_that_saves_the_progress_back_into_the_open_settings()
    {
        var game = OnMap(new FakeNetwork()).LogIn();
        game.Open("SettingsScreen");
        Assert.False(MapLoop.Shows("btn-save-progress"));

        game.Press("btn-facebook");
        game.Press("btn-disconnect");
        game.World.Run(1);

        Assert.True(MapLoop.Shows("btn-save-progress"));
        var (panel, last) = (game.World.Find("Settings-Panel")!.Rect!, game.World.Find("btn-legal")!);
        Assert.True(last.LocalPosition.Y + last.Rect!.Min.Y >= panel.Min.Y - 0.1f, "the rows do not fit their well");
    }

    [Fact]
    public void A_login_that_outlasted_the_players_data_is_ended()
    {
        var network = new FakeNetwork { IsLoggedIn = true };
        OnMap(network);

        Assert.False(network.IsLoggedIn);
    }

    [Fact]
    public void A_launch_counts_although_the_menu_was_never_idle()
        => Assert.Equal(1, OnMap(new FakeNetwork()).World.Preferences.GetInt("appLaunchCount"));

    [Fact]
    public void Answers_that_come_after_a_logout_are_dropped()
    {
        var game = OnMap(new FakeNetwork().WithFriends("bob").WithInbox("1 bob send_life"));
        Manager.Login();
        Assert.True(game.World.RunUntil(static () => UserProfile.previousFacebookId == "me", 2));

        Manager.Logout();
        game.World.Run(1);

        Assert.Equal((0, 0, false), (Manager.lstPlayingFriendsData.Count, Manager.lstAppRequestsData.Count, SocialAccount.isUserLoggedIn));
    }

    [Fact]
    public void A_login_after_an_expired_session_shows_no_friends_of_the_former_account()
    {
        var network = new FakeNetwork().WithFriends("bob");
        var game = OnMap(network).LogIn();
        network.IsLoggedIn = false;
        network.Answers["/me"] = """{"id":"other","name":"Bob"}""";
        network.WithFriends("carl");

        game.LogIn();

        Assert.Equal(["carl"], Manager.Friends.Select(static friend => friend.id));
    }

    [Fact]
    public void A_session_that_ends_between_two_pictures_costs_none_after_the_next_login()
    {
        var network = new FakeNetwork().WithFriends("bob", "carl");
        var game = OnMap(network);
        Manager.OnImageDownloadCompleted += EndSession;
        game.LogIn();
        Manager.OnImageDownloadCompleted -= EndSession;

        game.LogIn();

        Assert.Equal(["me", "bob", "carl"], Manager.lstPlayingFriendsData.Where(static person => person.sprite is not null).Select(static person => person.id));

        void EndSession(string id) => network.IsLoggedIn = false;
    }

    [Fact]
    public void Another_accounts_login_closes_the_level_popup_of_the_former()
    {
        var network = new FakeNetwork();
        var game = OnMap(network, furthest: 5).LogIn();
        Manager.Logout();
        network.Answers["/me"] = """{"id":"other","name":"Bob"}""";
        game.Choose(5);

        game.Press("btn-connect");
        game.World.Run(3);

        Assert.Equal((EpisodeScreenManager.ScreenName, 1), (LevelScreen.Top, UserProfile.lastUnlokedLevel));
    }

    [Fact]
    public void Another_accounts_login_over_a_rescue_offer_ends_the_level_of_the_former()
    {
        var network = new FakeNetwork();
        var game = OnMap(network, furthest: 5).LogIn();
        Manager.Logout();
        network.Answers["/me"] = """{"id":"other","name":"Bob"}""";
        game.Play(5);
        LevelScreen.Lose();
        game.WaitForInput("RescueScreen-Ad");
        LifeScreen.Open(openBoostScreen: false);

        game.Press("btn-ask");
        game.WaitForInput(EpisodeScreenManager.ScreenName);

        Assert.Equal((null, 1, 0), (GamePlay.instance, UserProfile.levelDetails!.Count, game.World.Log.ErrorCount));
    }

    [Fact]
    public void The_menu_offers_the_sample_network_on_every_second_launch_until_the_player_has_connected()
    {
        var store = new MemoryStore();
        List<bool> offers = [];
        for (int launch = 1; launch <= 3; launch++)
        {
            var game = new StartedGame(store, demo: true).ToMenu();
            game.World.Run(2);
            offers.Add(StartedGame.Top == "FacebookLogin");
            if (offers[^1])
            {
                game.Click("btn-connect");
                game.World.Input.ReportClick(game.World.View.ToPixel(game.World.Find("btn-confirm")!.Position));
                game.World.Run(2);
            }
            if (launch >= 2)
                Assert.Equal((8, 5), (Manager.Friends.Count(static friend => friend.sprite is not null && friend.LastUnlockedLevel > 0), Manager.lstAppRequestsData.Count));
            if (launch == 3)
                Manager.Logout();
            game.World.Quit();
        }
        var loggedOut = new StartedGame(store, demo: true).ToMenu();
        loggedOut.World.Run(2);

        Assert.Equal([false, true, false], offers);
        Assert.Equal(("MainMenu", false), (StartedGame.Top, Manager.isUserLoggedIn()));
    }
}
