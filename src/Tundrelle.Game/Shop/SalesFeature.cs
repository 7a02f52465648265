using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Shop.Sales.Dated;
using Tundrelle.Game.Shop.Sales.Starter;
using Tundrelle.Game.Shop.Sales.Themes;
using Tundrelle.Game.Shop.Sales.Timed;

namespace Tundrelle.Game.Shop;

/// <summary>Connects the starter offer, the timed offer, the theme sales and the dated sales to a new game.</summary>
internal static class SalesFeature
{
    private static StartupOfferController Starter => StartupOfferController.instance;

    private static SingleDaySaleController Dated => SingleDaySaleController.instance;

    private static InAppoffersManager Timed => InAppoffersManager.instance;

    public static void AddTo(World world)
    {
        var themes = world.Shared<ThemeSales>();
        UserProfile.Ready += static () =>
        {
            Starter.SetOfferLevels();
            Timed.CalculateSession(FromAppLaunch: true);
        };
        SessionManager.SessionBegan += static _ =>
        {
            if (SessionManager.instance.IsResumed)
                Starter.CheckforStartupOffer();
        };
        DataBaseManager.instance.SyncCompleted += static () => Starter.CheckforStartupOffer();

        UserProfile.OnPurchaseGranted += static product =>
        {
            if (SuperSale.Sells(product))
                Timed.OnOfferinappDone();
            Starter.CheckforStartupOffer();
            Dated.UpdateInappCountAfterPurchase(product);
            ThemeSales.CountPurchase(product);
        };

        var level = world.Shared<LevelEvents>();
        level.Lost += static () => Starter.doShowPopup |= NowPlaying.Tournament is not { Levels: 10 };
        level.Won += _ =>
        {
            if (NowPlaying.IsTournament)
                return;
            themes.IsFromLevelComplete = true;
            if (!Dated.AnnounceAfterWin())
                Starter.doShowPopup = true;
        };

        world.Shared<ShopEvents>().PopupsOverShop.AddRange([themes.ShowOverShop, static () => Starter.ShowOverShop()]);
        AddToMap(world.Shared<MapEvents>(), themes);
    }

    private static void AddToMap(MapEvents map, ThemeSales themes)
    {
        map.Shown += static () =>
        {
            Timed.CheckOffers();
            Dated.CheckforSingleDaySale(isFromLevelComplete: false);
        };
        map.PopupSources.AddRange([Halloween_banner.QueueOnMap, themes.QueueOnMap, static () => Dated.QueueOnMap(), static () => Starter.QueueOnMap()]);

        // While the theme's sale runs, its button takes the place of the timed offer's.
        map.SideButtons.AddRange(
        [
            new(MapSide.Left, "btn-sale", "Parts/Sales/TimedButton", static () => Timed.IsOfferActive() > 0 && !ThemeSales.IsOn),
            new(MapSide.Left, "btn-themeSale", "Parts/Sales/ThemeButton",
                static () => ThemeSales.IsOn && (NowPlaying.IsThemeEpisode || Timed.IsOfferActive() > 0)) { StaysInThemeEpisode = true },
            new(MapSide.Left, "btnSingleDaySale", "Parts/Sales/DatedButton", static () => Dated.isSingleDaySaleAvailable),
        ]);
    }
}
