using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop.Sales.Starter;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Shop.Sales;

public class StarterOfferTests
{
    private static StartupOfferController Starter => StartupOfferController.instance;

    [Fact]
    public void It_is_available_in_its_stretches_of_levels_and_from_the_fourth_session_also_below_them()
    {
        var game = new SalesGame(1);
        int[] levels = [15, 16, 60, 61, 101, 102, 140, 141, 182];
        Assert.Equal([16, 60, 102, 140, 182], levels.Where(IsAvailableAt));
        for (int session = 2; session <= 4; session++)
            game.StayAway(TimeSpan.FromMinutes(3));
        Assert.Equal([15, 16, 60, 102, 140, 182], levels.Where(IsAvailableAt));

        static bool IsAvailableAt(int level)
        {
            UserProfile.lastUnlokedLevel = level;
            Starter.SetOfferLevels();
            return Starter.isStartupOfferAvailable;
        }
    }

    [Fact]
    public void The_map_shows_it_once_in_an_even_session_after_a_level_has_ended()
    {
        var game = new SalesGame(20);
        Starter.SetOfferLevels();
        game.WinLevel();
        Assert.Equal("EpisodeScreen", game.EnterMap());
        game.StayAway(TimeSpan.FromMinutes(3));
        Starter.doShowPopup = false;
        Assert.Equal("EpisodeScreen", game.EnterMap());
        game.WinLevel();
        Assert.Equal("StartupScreen", game.EnterMap());
        game.Close();
        Assert.Equal("EpisodeScreen", game.EnterMap());
        Assert.Equal("bundle1", Assert.Single(CloudLink.Current.BackEnd.Tables.Scan(Schema.StarterOffers).Value).Text("OfferType"));
    }

    [Fact]
    public void Over_the_shop_its_products_take_turns_once_a_session_until_one_is_bought()
    {
        var game = new SalesGame(20, localNow: new DateTime(2026, 2, 2, 15, 0, 0, DateTimeKind.Utc));
        Starter.SetOfferLevels();
        Assert.Equal("StartupScreen", game.OpenShop());
        game.Close();
        game.Close();
        Assert.Equal("ShopScreen", game.OpenShop());
        game.Close();
        game.StayAway(TimeSpan.FromMinutes(3));
        game.OpenShop();
        game.Buy();
        Assert.Equal("ShopScreen", LevelScreen.Top);
        game.Close();
        game.StayAway(TimeSpan.FromMinutes(3));
        Assert.Equal("ShopScreen", game.OpenShop());

        Assert.Equal(
            [(1, "coin1", 0, "2026-02-02 15:00:00"), (2, "coin2", 1, "2026-02-02 15:03:00")],
            CloudLink.Current.BackEnd.Tables.Scan(Schema.StarterOffers).Value
                .Select(static row => (row.Int("PopupViewed"), row.Text("OfferType"), row.Int("PurchaseStatus"), row.Text("OfferPurchaseDate"))).Order());
    }
}
