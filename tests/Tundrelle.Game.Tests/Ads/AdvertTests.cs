using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.AppOpen;
using Tundrelle.Game.Ads.Interstitials;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Tests.Screens.Menu;

namespace Tundrelle.Game.Tests.Ads;

public class AdvertTests
{
    private static World World => World.Current;

    private static bool HasBanner => World.Find("DemoBanner") is not null;

    [Theory]
    [InlineData(1, 1, 3, 0, true)]
    [InlineData(40, 1, 4, 3, false)]
    [InlineData(40, 1, 7, 3, false)]
    [InlineData(12, 1, 10, 3, false)]
    [InlineData(13, 1, 10, 3, true)]
    [InlineData(13, 1, 10, 2, false)]
    [InlineData(29, 4, 28, 3, true)]
    [InlineData(29, 5, 28, 3, false)]
    [InlineData(29, 5, 25, 3, true)]
    public void An_interstitial_follows_the_level_rules(int unlocked, int session, int level, int attempts, bool isShown)
    {
        var store = new MemoryStore();
        for (int launch = 1; launch < session; launch++)
            new StartedGame(store).World.Quit();
        var game = new StartedGame(store, unlock: unlocked);
        var network = Begin(game);

        Assert.Equal(isShown, Shows(network, level, attempts));
    }

    [Fact]
    public void Interstitials_keep_their_distance_survive_a_failure_and_end_with_the_purchase()
    {
        var network = Begin(new StartedGame(unlock: 20));
        Assert.True(Shows(network, 15, attempts: 3));
        network.Shown!.Fail();
        Assert.True(Shows(network, 15, attempts: 3));
        network.Shown!.Hide();

        World.Run(170);
        Assert.False(Shows(network, 15, attempts: 3));
        Assert.Equal(1, World.Preferences.GetInt("total_ads_level_skip_CN"));
        World.Run(10);
        Assert.True(Shows(network, 15, attempts: 0));
        network.Shown!.Hide();

        World.Run(181);
        Assert.False(Shows(network, 15, attempts: 2));
        World.Run(0.1);
        AdMobController_Interstitial.instance.LoadInterstitialAds();
        World.Run(0.5);
        World.Preferences.SetInt("removeAds", 1);
        Assert.False(Shows(network, 3, attempts: 3));
    }

    [Theory]
    [InlineData("3,5,2", new[] { 3, 5, 7, 9 })]
    [InlineData("3,5,0", new[] { 3, 5 })]
    [InlineData("4,3", new[] { 4, 7, 10 })]
    [InlineData("3", new int[0])]
    public void The_pattern_names_the_launches_with_an_advert(string pattern, int[] launches)
        => Assert.Equal(launches, Enumerable.Range(1, 10).Where(launch => AppOpenAdManager.Qualifies(launch, pattern)));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_third_launch_after_consent_opens_with_an_advert_in_the_demo(bool demo)
    {
        var store = new MemoryStore();
        for (int launch = 0; launch < 3; launch++)
            new StartedGame(store, demo: demo).ToMenu().World.Quit();
        var game = new StartedGame(store, demo: demo);
        Assert.Equal(demo, FullScreenAd.IsShowing);
        game.ToMenu();
        Assert.Equal("MainMenu", StartedGame.Top);
    }

    [Fact]
    public void The_request_at_the_launch_carries_the_choice_of_an_earlier_run()
    {
        var store = new MemoryStore();
        new StartedGame(store, demo: true).ToMenu();
        GDPRController.instance.ChoosePersonalizedAds(false);
        GDPRController.instance.StorePersonalizedAds();
        World.Preferences.SetInt("OpenAdsSession", 2);
        World.Quit();

        var world = new World(new WorldOptions { Content = TestContent.All, Store = store });
        var network = new ScriptedNetwork();
        AdClient.Current.Network = network;
        GameStart.Begin(world, new StartOptions(Demo: true));
        world.Run(1);

        Assert.Equal((AdKind.AppOpen, "1", false), (network.Requests[0].Kind, network.Requests[0].Npa, network.Requests[0].Consent));
    }

    [Fact]
    public void An_advert_that_misses_the_loading_scene_is_not_shown_and_gives_the_launch_back()
    {
        Upright(demo: true, unlocked: 1);
        World.Preferences.SetInt("OpenAdsSession", 2);

        Assert.True(AppOpenAdManager.Instance.OnLaunch() > 0);
        World.Run(1);

        Assert.False(FullScreenAd.IsShowing);
        Assert.Equal(2, World.Preferences.GetInt("OpenAdsSession"));
    }

    [Theory]
    [InlineData(true, 12, true)]
    [InlineData(true, 11, false)]
    [InlineData(false, 12, false)]
    public void The_banner_begins_at_its_level_in_the_demo(bool demo, int unlocked, bool isShown)
    {
        Upright(demo, unlocked);
        Assert.Equal(isShown, HasBanner);
    }

    [Fact]
    public void The_banner_leaves_a_window_that_refuses_it_and_a_wide_view()
    {
        var game = Upright(demo: true, unlocked: 12);
        game.Open("GDPR_TermsPrivacy");
        Assert.False(HasBanner);
        game.PressBack();
        Assert.True(HasBanner);

        Resize(1280, 720);
        Assert.False(HasBanner);
        Resize(600, 1300);
        game.Open("GDPR_TermsPrivacy");
        Assert.True(HasBanner);
        Resize(720, 1280);
        Assert.False(HasBanner);
    }

    [Fact]
    public void The_board_stays_above_the_banner_and_keeps_its_place_when_adverts_are_bought_off()
    {
        Upright(demo: true, unlocked: 40);
        LevelLauncher.PlayAlone(39);
        World.Run(12);
        var cells = GamePlay.instance!.Cells.Select(static cell => cell._Block).ToList();
        foreach (var (width, height) in new[] { (1280, 720), (900, 1000), (720, 1280) })
        {
            Resize(width, height);
            Assert.Equal(width < height, HasBanner);
            float bar = World.View.ToPixel(World.Find("board-area")!.ToWorld(new(World.Find("board-area")!.Rect!.Min, 0))).Y;
            Assert.True(bar > World.View.FooterHeight * Canvas.ScaleFor(World.View.Size));
            Assert.All(cells, cell => Assert.True(World.View.ToPixel(cell.Position).Y > bar));
        }

        var place = cells[0].Position;
        InAppDataManager.instance.PurchaseProduct(InAppDataManager.RemoveAdsId);
        World.Run(1.5);
        World.Find("btn-get")!.Get<Button>()!.Press();
        Assert.True(World.RunUntil(static () => InAppDataManager.AreAdsRemoved, 10));

        Assert.False(HasBanner);
        Assert.Equal(0, World.View.FooterHeight);
        Assert.Equal(place.Y, cells[0].Position.Y, 0.01);
    }

    [Theory]
    [InlineData(AdError.NoFill, 3)]
    [InlineData(AdError.NetworkError, 1)]
    public void A_refused_banner_is_requested_three_times_at_most(int code, int requests)
    {
        var game = new StartedGame(unlock: 12, demo: true);
        var network = Begin(game, _ => new AdError("scripted", code, "no"));
        World.Run(200);
        Assert.Equal(requests, network.Requests.Count(static request => request.Kind == AdKind.Banner));
    }

    private static ScriptedNetwork Begin(StartedGame game, Func<ScriptedNetwork.Request, AdError?>? refuse = null)
    {
        var network = new ScriptedNetwork { Refuse = refuse ?? (static _ => null) };
        AdClient.Current.Network = network;
        ToQuietMenu(game);
        return network;
    }

    private static StartedGame Upright(bool demo, int unlocked)
    {
        var game = new StartedGame(unlock: unlocked, demo: demo);
        Resize(720, 1280);
        ToQuietMenu(game);
        return game;
    }

    private static void ToQuietMenu(StartedGame game)
    {
        World.Shared<Game.Screens.Menu.MenuEvents>().PopupSources.Clear();
        game.ToMenu();
        World.Run(4);
    }

    private static void Resize(int width, int height)
    {
        World.View.WindowSize = new(width, height);
        World.Run(1);
    }

    private static bool Shows(ScriptedNetwork network, int level, int attempts)
    {
        var (unit, before) = (AdMobController_Interstitial.instance, network.Shown);
        World.Run(0.1);
        unit.LoadInterstitialAds();
        World.Run(0.5);
        for (int attempt = 0; attempt < attempts; attempt++)
            unit.Attempts.IncreaseAttemptCount();
        unit.ShowInterstitial(level);
        return network.Shown != before;
    }
}
