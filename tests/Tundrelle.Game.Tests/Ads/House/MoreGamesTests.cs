using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House;
using Tundrelle.Game.Ads.House.MoreGames;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using static Tundrelle.Game.Tests.Ads.House.HouseAdGame;

namespace Tundrelle.Game.Tests.Ads.House;

public class MoreGamesTests
{
    private static MoreGamesScreen Screen => StackManager.instance.PeekScreen()!.Get<MoreGamesScreen>()!;

    private static IconPages Pages => Screen.PagesOf(Screen.SelectedSection);

    private static HouseAdGame Demo() => new HouseAdGame(1, $$"""{ "HouseAds": { "LinkPrefix": "{{Prefix}}" } }""", isDemo: true).Settle();

    [Theory]
    [InlineData("MoreGamesMainMenu", 12, 8)]
    [InlineData("MoreGamesOfflineFinal", 16, 15)]
    [InlineData("MoreGamesMainMenu_Windows", 12, 24)]
    [InlineData("MoreGamesMainMenuOfflineWindows", 16, 18)]
    [InlineData("MoreGames", 9, 9)]
    public void A_page_holds_its_number_of_games_in_each_orientation(string window, int upright, int wide)
    {
        var game = Demo();
        Turn(game, isWide: true);
        game.Open(window);
        foreach (var (isWide, perPage) in new[] { (true, wide), (false, upright) })
        {
            Turn(game, isWide);
            Assert.NotNull(Pages.Object.FindBelow("icon", alsoInactive: false));
            Assert.Equal((1, 2), (PagesFor(perPage), PagesFor(perPage + 1)));
        }
    }

    [Fact]
    public void Swipes_stop_at_the_ends_and_select_nothing_while_the_timer_goes_round()
    {
        var game = Demo();
        game.Open(MoreGamesWindows.Catalogue);
        var first = game.World.View.ToPixel(Pages.Object.FindBelow("AV")!.Position);

        int Swipe(float pixels, float up = 0)
        {
            var start = first - new Vector2(pixels / 2, 0);
            game.World.Input.Report(new PointerEvent(PointerPhase.Down, start));
            game.World.Input.ReportDrop(start + new Vector2(pixels, up));
            game.World.Run(0.5);
            return Pages.CurrentPage;
        }
        Assert.Equal((0, 0, 1, 1), (Swipe(80), Swipe(-80, up: 300), Swipe(-80), Swipe(-80)));
        Assert.Equal(("QL", -Pages.Object.Rect!.Size.X), (Pages.MarkedId, Pages.Strip.Rect!.AnchoredPosition.X));
        Assert.Equal("dot_on", Pages.Controls.Object.FindBelow("Page1")!.Get<Image>()!.Picture!.Name);
        game.World.Run(6);
        Assert.Equal((0, 0), (Pages.CurrentPage, Swipe(-70)));
    }

    [Theory]
    [InlineData("MoreGamesMainMenu", "AV", "KG")]
    [InlineData("MoreGames", "Ambervale", "Glimmel Paints")]
    public void The_tab_and_each_tabs_game_are_remembered_and_the_banner_opens_the_one_shown(string window, string general, string kids)
    {
        var game = Demo();
        game.Open(window);
        Assert.True(HasBadge());
        foreach (string button in (string[])[general, "tab-Child", kids, "btn-close"])
            game.Click(button);

        game.Open(window);
        Assert.Equal((GameSection.Child, kids, false), (Screen.SelectedSection, Pages.MarkedId, HasBadge()));
        Assert.Equal("Glimmel Paints", game.World.Find("txt-game")!.Get<Label>()!.Text);
        foreach (string button in (string[])["banner", "tab-Parent", "btn-download"])
            game.Click(button);
        Assert.Equal(["?id=example.glimmelpaints", "?id=example.ambervale"], game.Browser.Opened.Select(static link => link.Query.Split('&')[0]));

        bool HasBadge() => game.World.Find("img_badge") is not null;
    }

    [Theory]
    [InlineData(false, "MoreGamesOfflineFinal", "CommonPopup")]
    [InlineData(true, "MoreGamesMainMenuOfflineWindows", "ConnectionLostPopup")]
    public void Before_the_catalogue_is_complete_the_built_in_games_lead_to_the_store(bool isWindowsStore, string window, string offlineMessage)
    {
        var game = new HouseAdGame(session: 1, isWindowsStore: isWindowsStore).Settle();
        game.Open(MoreGamesWindows.Catalogue);
        Assert.Equal((window, 1), (Top, game.World.Preferences.GetInt("MoreGamesOpen")));
        Assert.Equal((false, true), (game.World.Find("TopPanel") is not null, game.World.Find("OurGames") is not null));

        game.Click("MW");
        Assert.StartsWith("?id=example.marrowind&", Assert.Single(game.Browser.Opened).Query);
        Assert.False(game.World.Preferences.Has("MoreGames_LastSelectedGameParent"));

        UserProfile.IsCloudReachable = static () => false;
        game.Click("AV");
        Assert.Equal((offlineMessage, 1), (Top, game.Browser.Opened.Count));
    }

    [Fact]
    public void The_twin_has_arrows_only_with_several_wide_pages()
    {
        var game = Demo();
        Turn(game, isWide: true);
        game.Open("MoreGamesMainMenu_Windows");
        Assert.Equal((null, null), (game.World.Find("Next"), game.World.Find("Page0")));

        PagesFor(25);
        game.Click("Next");
        game.Click("Next");
        Assert.Equal((1, "btn_round_green", "btn_round_grey"), (Pages.CurrentPage, Pages.Controls.Previous.Picture!.Name, Pages.Controls.Next.Picture!.Name));
    }

    [Fact]
    public void The_settings_list_asks_before_it_opens_the_store()
    {
        var game = Demo();
        var list = game.World.Spawn("Parts/MoreGames/SettingsList", GameUIController.instance.UICanvas);
        game.World.Run(1);
        list.FindBelow("Ambervale")!.Get<Button>()!.Press();
        game.World.Run(2);
        game.Click("btn-yes");
        Assert.Equal("?id=example.ambervale", Assert.Single(game.Browser.Opened).Query);
    }

    private static int PagesFor(int games)
    {
        Pages.Show(Enumerable.Range(0, games).Select(static number => new GameIcon($"G{number}", "", Catalogue.LoadSpotAdIcon("quenlow.png"))));
        return Pages.PageCount;
    }

    private static void Turn(HouseAdGame game, bool isWide)
    {
        game.World.View.WindowSize = isWide ? new(1280, 720) : new(720, 1280);
        game.World.Run(1);
    }
}
