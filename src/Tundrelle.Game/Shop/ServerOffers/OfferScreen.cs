using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Sales;
using Tundrelle.Game.Shop.Sales.Themes;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>
/// Sells a product of the server offer, as a popup on the map or as a banner inside the result of a lost level. The banner is not a
/// window of the stack, so a purchase does not close it.
/// </summary>
public sealed class OfferScreen : SaleWindow
{
    public const string WindowName = "OfferScreen";

    private static readonly PurchaseShare s_share = new(UserProperty.ACC_OfferShopPurchaseP, StoredKeys.OfferShopPurchased, StoredKeys.OfferShopOpenCount)
    {
        ToastLabel = "OfferShopPurchasePercent",
    };

    public OfferPurchasedFrom offerScreenType { get; set; } = OfferPurchasedFrom.OfferPopup;

    /// <summary>The player opened it with the map's button.</summary>
    public bool isPopupClicked { get; set; }

    protected override bool HasEnded => Offer.IsOver;

    private static OfferController Offer => OfferController.instance;

    private bool IsPopup => offerScreenType == OfferPurchasedFrom.OfferPopup;

    internal void Show(SkuData product)
    {
        Show(withOldPrice: false, product);
        Object.GetBelow<ProductView>()!.BalanceItems();
        txtDescription!.Object.Active = product.IsBundle;
        txtDescription.Text = BundleText.Of(product);
    }

    protected override void OnFirstFrame()
    {
        s_share.CountOpening();
        FirebaseController.analytics.LogScreenName(ScreenName.offer_limitedtime);
        World.Shared<ThemeSales>().DisplaySessioncount++;
        UserProfile.instance?.UpdateShopOpenCount();
        if (Offer.DrawProduct() is { } product)
            Show(product);
        if (!IsPopup)
            return;
        Offer.UpdatePopupShowCount();
        Object.PlaySound("rewardSound");
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!IsPopup)
            Object.Destroy();
    }

    protected override void OnSold(SkuData product)
    {
        s_share.CountPurchase();
        OfferSchedule.instance.RecordResult(product, offerScreenType, isPopupClicked);

        // The popup does this with its visit record; the banner writes none.
        if (!IsPopup && Constants.AWSSync)
            UserProfile.instance?.ResetShopCountOnPurchase();
    }

    protected override void OnEnded()
    {
        if (IsPopup)
            Close();
        else
            Object.Active = false;
    }

    protected override void OnClosed()
    {
        CancelCalls();
        RecordVisit(EpisodeScreenManager.ScreenName, offerScreenType.ToString());
        if (clickedInApp.Count == 0)
            OfferSchedule.instance.RecordResult(null, offerScreenType, isPopupClicked);
    }
}
