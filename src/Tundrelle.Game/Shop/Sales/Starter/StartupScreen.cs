using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Sales.Starter;

/// <summary>The popup of the starter offer, with one of three products in turn.</summary>
public sealed class StartupScreen : SaleWindow
{
    public const string WindowName = "StartupScreen";

    private static readonly string[] s_offerTypes = ["bundle1", "coin1", "coin2"];
    private static readonly PurchaseShare s_share = new(UserProperty.ACC_StarterShopPurchaseP, StoredKeys.StarterShopPurchased, StoredKeys.StarterShopOpenCount)
    {
        ToastLabel = "StarterShopPurchasePercent",
    };

    private string _offerType = "";

    private static StartupOfferController Controller => StartupOfferController.instance;

    protected override void OnFirstFrame()
    {
        s_share.CountOpening();
        FirebaseController.analytics.LogScreenName(ScreenName.offer_startup);
        _offerType = s_offerTypes[Controller.GetOfferShowCount() % s_offerTypes.Length];
        var product = ProductNamed("startupoffer" + _offerType);
        Show(withOldPrice: false, product);
        if (product.IsBundle)
        {
            txtDescription!.setTextWithID("txt_coinsAndPowers",
                new TextFormation("###", GameCurrency.Format(product.rewardtext)), new TextFormation("@@@", ProductView.ItemsOf(product).Count() - 1));
        }
        if (lastScreen == EpisodeScreenManager.ScreenName)
            Controller.UpdateOfferShowCount();
    }

    protected override void OnSold(SkuData product) => s_share.CountPurchase();

    protected override void OnClosed()
    {
        RecordVisit(lastScreen, "Startup Offer Screen");
        DataBaseManager.instance.InsertStarterOfferData(_offerType, purchaseStatus: clickedInApp.Count > 0 ? 1 : 0, Controller.GetOfferShowCount());
    }
}
