using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Shop.Sales;

public class ThemeSaleTests
{
    private const string Popup = "ThemeSale_nonPaying_1";

    [Theory]
    [InlineData(true, "Christmas", 10, 4, Popup)]
    [InlineData(false, "Christmas", 10, 0, "ShopScreen")]
    [InlineData(true, "Easter2026", 10, 0, "ShopScreen")]
    [InlineData(true, "Christmas", 9, 0, "ShopScreen")]
    [InlineData(true, "Christmas", 10, 5, "ShopScreen")]
    public void The_popup_opens_over_the_shop_only_when_all_its_conditions_hold(bool isOn, string theme, int level, int bought, string top)
    {
        var game = new SalesGame(level);
        (UserProfile.ThemeAvailble, UserProfile.CurrentTheme) = (isOn, theme);
        for (int i = 0; i < bought; i++)
            SalesGame.Own(i % 2 == 0 ? "payingsalecoins1" : "nonpayingsalebundle");
        Assert.Equal(top, game.OpenShop());
    }

    [Fact]
    public void The_map_shows_the_banner_once_and_the_popup_twice_in_a_run()
    {
        var game = new SalesGame(11);
        (UserProfile.ThemeAvailble, UserProfile.CurrentTheme) = (true, "Valentine");
        Assert.Equal("Halloween_Banner", game.EnterMap());
        Assert.Contains("30", MapLoop.TextOf("txt-message"), StringComparison.Ordinal);
        game.Close();
        game.Screen.WaitFor(Popup);
        game.Close();
        Assert.Equal(Popup, game.EnterMap());
        game.Buy();
        Assert.Equal("EpisodeScreen", game.EnterMap());
        Assert.Equal((2, 1), (CountersOf("Non_Paying").Int("PopupViewed"), CountersOf("Non_Paying").Int("PurchasedUsersFromPopup")));
    }

    [Fact]
    public void The_button_of_the_theme_episode_sells_the_next_tier_and_goes_with_the_fifth_purchase()
    {
        var game = new SalesGame(8);
        (UserProfile.ThemeAvailble, UserProfile.CurrentTheme) = (true, "Christmas");
        SalesGame.Own("coin21");
        game.World.Preferences.SetInt("ThemeSpecialSale_Christmas", 4);
        game.EnterMap();
        Assert.False(SalesGame.MapShows("btn-themeSale"));
        NowPlaying.IsThemeEpisode = true;
        game.Screen.Press("btn-themeSale");
        game.Buy();

        Assert.EndsWith("payingsalecoins2", UserProfile.instance!.PurchasedSkus.Last(), StringComparison.Ordinal);
        Assert.Equal(("EpisodeScreen", false), (LevelScreen.Top, SalesGame.MapShows("btn-themeSale")));
        Assert.Equal((1, 1), (game.World.Preferences.GetInt("Paying_9_99"), CountersOf("Paying_9_99").Int("SaleButtonClicked")));
    }

    private static Row CountersOf(string condition)
        => CloudLink.Current.BackEnd.Tables.Scan(Schema.ThemeSaleConditions).Value.Single(row => row.Text("ConditionTitle") == condition + "_2017");
}
