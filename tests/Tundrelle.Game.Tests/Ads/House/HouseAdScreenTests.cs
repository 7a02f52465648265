/*
 * Plays through the windows, strips and popups that promote other games, and checks what the
 * player sees and which store links open. Tests start from a demo, which needs no network, or from
 * a game that downloads a list of two titles. They open windows, click buttons by name and let
 * game time pass, then read picture names, the top window and the recorded browser links. Timers
 * and animations advance only while the world runs, so the lengths of the runs are part of what is
 * tested.
 */
using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Ads.House.Widgets;
using Tundrelle.Game.Ads.House.Windows;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Tests.Cloud;
using Tundrelle.Game.Tests.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using static Tundrelle.Game.Tests.Ads.House.HouseAdGame;

namespace Tundrelle.Game.Tests.Ads.House;

public class HouseAdScreenTests
{
    private static HouseAdGame Demo() => new HouseAdGame(1, "{}", isDemo: true).Settle();

    /// <summary>
    /// Returned unsettled, so that a test can still replace files before the first download. Title
    /// B is ambervale, which the settings name as installed.
    /// </summary>
    private static HouseAdGame WithTwoGames() => new HouseAdGame().WithList("A;B", "", Row("A", "quenlow"), Row("B", "ambervale"));

    [Theory]
    [InlineData("{}", "Nothing is sent anywhere")]
    [InlineData(Settings, "The game downloads pictures")]
    public void The_consent_panel_says_whether_pictures_will_be_downloaded(string settings, string words)
    {
        // Consent is withheld so that the panel is on screen to be read.
        var game = new HouseAdGame(settings: settings, hasConsent: false).Settle();
        Assert.StartsWith(words, game.World.FindComponent<ManageGDPRPanel>()!.txtSent!.Text);
    }

    [Fact]
    public void An_icon_under_the_settings_asks_before_it_opens_the_store()
    {
        var game = WithTwoGames().Settle();
        game.Open("SettingsScreen");
        game.Click("B");
        // The click has opened a window that shows the game's wide picture, and the browser must
        // stay untouched until btn-yes is pressed.
        Assert.Equal("ambervale_banner.jpg", PictureOf(StackManager.instance.PeekScreen()!, "img-banner"));
        Assert.Empty(game.Browser.Opened);

        game.Click("btn-yes");
        Assert.Equal($"{Prefix}?id=example.ambervale&referrer=utm_source%3DSA%26utm_campaign%3DTDL", Assert.Single(game.Browser.Opened).AbsoluteUri);
        // Opening the store leaves a window with this button on top, and pressing it must lead
        // back to the settings.
        game.Click("btn-later");
        Assert.Equal("SettingsScreen", Top);

        // With the cloud out of reach, the same kind of icon leads to a message popup instead of
        // the store question.
        UserProfile.IsCloudReachable = static () => false;
        game.Click("A");
        Assert.Equal("CommonPopup", Top);
    }

    [Fact]
    public void Without_a_link_prefix_the_store_warning_says_that_there_is_no_page()
    {
        var game = Demo();
        game.Open("RedirectionWarningScreen").Get<RedirectionWarningScreen>()!.URLToRedirect = "example.quenlow";
        game.Click("btn-yes");

        Assert.Empty(game.Browser.Opened);
        Assert.Contains("no store page", StackManager.instance.PeekScreen()!.FindBelow("txt-content")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_landscape_banner_takes_turns_and_buying_the_adverts_off_ends_the_strips()
    {
        var game = WithTwoGames().Settle();
        var canvas = GameUIController.instance.UICanvas;
        var row = HouseAdStrip.SpawnGameplayBannerAds(canvas)!;
        game.World.Run(1);
        // Before the landscape pictures are there, the strip is a row of icons: two icons of 105
        // and 40 more make a width of 250.
        Assert.Equal(("HouseAds", 2 * 105 + 40f), (row.Name, row.Get<IconRow>()!.ScrollRect.Size.X));
        row.Destroy();

        // Fetches the landscape pictures. The same spawn call below then gives a single banner in
        // place of the icon row.
        Catalogue.Start(Catalogue.DownloadSpotAdsLandscapeIcons());
        game.Settle();
        var banner = HouseAdStrip.SpawnGameplayBannerAds(canvas)!;
        // The query is lazy, so the game advances as each element is read: one second for the
        // first picture, then ten for each turn. With two games the third picture is the first
        // again.
        Assert.Equal(["quenlow.jpg", "ambervale.jpg", "quenlow.jpg"], Enumerable.Range(0, 3).Select(turn =>
        {
            game.World.Run(turn == 0 ? 1 : 10);
            return PictureOf(banner, "banner");
        }));

        InAppDataManager.instance.PurchaseProduct(InAppDataManager.RemoveAdsId);
        game.World.Run(1.5);
        game.World.Find("btn-get")!.Get<Button>()!.Press();
        game.World.Run(3);
        Assert.True(banner.IsDestroyed);
        // The second spawn is tried only if the first gives null, so the assertion holds only when
        // both refuse to make a strip.
        Assert.Null(HouseAdStrip.SpawnGameplayBannerAds(canvas) ?? HouseAdStrip.SpawnLevelCompleteBannerAds(canvas));
    }

    /// <summary>
    /// A rule is one number for all popups or a list of name and number pairs. For LevelComplete
    /// the fourth rule gives 2, not the 0 of the lower-case entry. An entry without a number gives
    /// 0 and does not borrow the 1 of LevelFail.
    /// </summary>
    [Theory]
    [InlineData(" 1 ", 1)]
    [InlineData("many", 0)]
    [InlineData("1;x", 1)]
    [InlineData("LevelFail_1, levelcomplete_0, LevelComplete_2;", 2)]
    [InlineData("LevelFail_1, LevelComplete_;", 0)]
    public void The_remote_rule_chooses_a_popups_strip(string rule, int type) => Assert.Equal(type, HouseAdStrip.TypeFor("LevelComplete", rule));

    [Fact]
    public void The_menus_button_wakes_up_and_shows_the_next_game_each_time()
    {
        var game = Demo();
        var button = game.World.FindComponent<SpotAdButton>()!.Object;
        List<string> shown = [];
        for (int showing = 0; showing < 5; showing++)
        {
            // Switching the object off and on counts as a new showing. It starts with the disabled
            // picture and changes to the enabled one within 1.1 seconds.
            button.Active = false;
            button.Active = true;
            Assert.EndsWith("_Disabled.png", PictureOf(button, "icon"));
            game.World.Run(1.1);
            shown.Add(PictureOf(button, "icon"));
        }

        Assert.All(shown, static name => Assert.EndsWith("_Enabled.png", name));
        // Five showings go once round four games, so there are four different pictures and the
        // fifth equals the first.
        Assert.Equal((4, shown[0]), (shown.Distinct().Count(), shown[4]));
        game.Click("btn-spotAd");
        Assert.Equal(MoreGamesWindows.BuiltIn, Top);
    }

    /// <summary>
    /// Session 1 is too early for the catalogue's own download, so the first case proves that the
    /// button does not wait for it.
    /// </summary>
    [Theory]
    [InlineData(Settings, true, true)]
    [InlineData(Settings, false, false)]
    [InlineData("{}", true, false)]
    public void The_menus_button_needs_no_download_but_a_link_prefix_and_consent(string settings, bool hasConsent, bool isShown)
    {
        var game = new HouseAdGame(session: 1, settings, hasConsent: hasConsent).Settle();
        // A missing button and a button without a picture both count as not shown.
        Assert.Equal(isShown, game.World.Find("btn-spotAd")?.Find<Image>("icon")!.Picture is not null);
    }

    [Fact]
    public void The_demo_promotes_nothing_before_consent()
        => Assert.Null(new HouseAdGame(1, "{}", isDemo: true, hasConsent: false).Settle().World.Find("btn-spotAd"));

    [Fact]
    public void A_banner_that_comes_at_the_second_attempt_gets_its_card()
    {
        var game = WithTwoGames();
        // Both banners of this title must fail, as either one would be enough to give it a card.
        game.Files["Banners/banner_Flipper Ferry_1.jpg"] = game.Files["Banners/banner_Flipper Ferry_2.jpg"] = null;
        // Clearing drops the null entries, so from here on the shipped samples answer and the next
        // attempt succeeds.
        game.Settle().Files.Clear();
        var carousel = game.Open("TryOtherGameScreenLC").GetBelow<TryOtherGameSwip>()!;
        // Three cards are there when the window opens. The fourth, with its circle, appears only
        // after the repeated download has had time to finish, without reopening the window.
        Assert.Equal((3, 3), CardsAndCircles());
        game.Settle();
        Assert.Equal((4, 4), CardsAndCircles());

        (int, int) CardsAndCircles()
            => (carousel.Object.Children.Count(static card => card.Active), carousel.circlePanel.Children.Count(static circle => circle.Active));
    }

    [Theory]
    [InlineData("btn-close", false)]
    [InlineData("btn-coins", true)]
    public void Only_declining_a_refill_spares_the_player_the_sessions_popup(string button, bool isPopupDue)
    {
        var game = Demo();
        var sources = MapEvents.Current.PopupSources;
        // Only the source under test is kept, so no other popup can cover the map and Single finds
        // it below.
        sources.RemoveAll(static source => source.Target is not HouseAdPopups);
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName);
        game.World.Run(4);
        // The refill window is reached with no coins and no lives. Closing it clears the flag for
        // the session's popup, while pressing the coins button leaves it set.
        UserProfile.ResetCurrency(0, doSaveXML: false);
        while (LifeController.instance.livesCount > 0)
            LifeController.instance.ReduceLife();
        LifeScreen.Open(openBoostScreen: false);
        game.World.Run(1.5);
        game.Click(button);

        Assert.Equal(isPopupDue, ((HouseAdPopups)sources.Single().Target!).SessionReset_spotad);
    }

    [Fact]
    public void The_popup_shows_the_games_that_have_a_banner_and_reports_a_click_on_one_that_is_not_installed()
    {
        var game = WithTwoGames();
        game.Files["Banners/banner_Flipper Ferry_1.jpg"] = game.Files["Banners/banner_Flipper Ferry_2.jpg"] = null;
        game.Settle();
        var reports = new RecordedReports();
        var cards = game.Open(TryOtherGameScreen.WindowName).Get<TryOtherGameScreen>()!.gamePanel.Children.Where(static card => card.Active);
        // Flipper Ferry has no card because both of its banners are missing. The button text
        // depends on the title: Ambervale is installed and can be played, and Marrowind can only
        // be registered for.
        Assert.Equal(["Quenlow: Download", "Ambervale: Play now", "Marrowind: Pre-register"], cards.Select(static card => $"{card.Name}: {card.GetBelow<Label>()!.Text}"));
        game.Settle();
        // One request came from the start and one from opening the window, which tries missing
        // banners again.
        Assert.Equal(2, game.Requests.Count(static request => request.Path.EndsWith("Ferry_1.jpg")));

        game.Click("Ambervale");
        game.Open(TryOtherGameScreen.WindowName);
        // The name is looked up from the top of the window, and the link below shows that the
        // button found is that of Quenlow.
        game.Click("btn-download");
        Assert.Equal([$"{Prefix}?id=example.ambervale", $"{Prefix}?id=example.quenlow"], game.Browser.Opened.Select(static link => link.AbsoluteUri));
        // Two games were clicked but one report is expected, as the click on the installed
        // Ambervale is not reported.
        Assert.Single(reports, static report => report.StartsWith("AdClick_MoreGames"));
        Assert.Equal("NA,AV", InstalledGames.instance.OtherInstalledGames);
    }

    [Fact]
    public void The_carousel_pages_to_the_end_and_back_and_a_swipe_is_no_click()
    {
        var game = Demo();
        var carousel = game.Open("TryOtherGameScreenLC").GetBelow<TryOtherGameSwip>()!;
        // Five seconds are enough for one automatic page turn, after which the index of the lit
        // circle is returned.
        int Next()
        {
            game.World.Run(5);
            return carousel.circleEnableCount;
        }
        // The four pages have the indexes 0 to 3. The carousel turns round at either end instead
        // of jumping, so 3 is followed by 2 and 0 by 1.
        Assert.Equal([1, 2, 3, 2, 1, 0, 1, 2], Enumerable.Range(0, 8).Select(_ => Next()));

        game.World.Run(1);
        var start = game.World.View.ToPixel(carousel.Object.Parent!.Position);
        game.World.Input.Report(new PointerEvent(PointerPhase.Down, start));
        // Dragging 150 pixels to the right goes back from page 2 to page 1. A page is 540 wide,
        // which puts the strip at -540. The window on top is unchanged, so the release did not
        // press the card under the pointer.
        game.World.Input.ReportDrop(start + new Vector2(150, 0));
        game.World.Run(1);
        Assert.Equal((1, -540f, "TryOtherGameScreenLC"), (carousel.circleEnableCount, carousel.Object.Rect!.AnchoredPosition.X, Top));
        Assert.Equal(2, Next());
    }

    [Fact]
    public void The_map_opens_the_catalogue_by_its_button_and_once_a_session_after_a_closed_win()
    {
        var game = Demo();
        var sources = MapEvents.Current.PopupSources;
        sources.RemoveAll(static source => source.Target is not HouseAdPopups);
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName);
        game.World.Run(4);
        game.Click("SpotAd-Container");
        Assert.Equal(MoreGamesWindows.Catalogue, Top);

        // Closes everything above the map, marks a win as just shown and calls the popup source
        // directly, then tells whether the catalogue opened. The flag pressesNext stands for a
        // player who goes on to the next level instead of closing the win.
        bool OpensAfterWin(bool pressesNext = false)
        {
            while (Top != EpisodeScreenManager.ScreenName)
                StackManager.instance.Close(StackManager.instance.PeekScreen()!);
            StackManager.instance.invokeScreenStatusMethod(true, nameof(LevelComplete));
            EpisodeScreenManager.EpisodeData._callBoostScreen = pressesNext;
            sources.Single()();
            game.World.Run(2.5);
            return Top == MoreGamesWindows.Catalogue;
        }
        // The calls run from left to right and depend on each other. Going on to the next level
        // opens nothing and does not use up the session's turn, the first closed win uses it, and
        // the second finds it gone.
        Assert.Equal((false, true, false), (OpensAfterWin(pressesNext: true), OpensAfterWin(), OpensAfterWin()));
        Device.BeginSession(game.World);
        Assert.Equal((true, false), (OpensAfterWin(), OpensAfterWin()));
        // On the last level the catalogue opens although this session's turn was already used.
        UserProfile.CurrentLevel = UserProfile.TotalLevels;
        Assert.True(OpensAfterWin());
    }

    private static string PictureOf(SceneObject parent, string name) => parent.FindBelow(name)!.Get<Image>()!.Picture!.Name;
}
