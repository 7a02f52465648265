using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Sales.Themes;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Sells a product of the server offer, as a popup on the map or as a banner inside the result of a lost level.</summary>
public sealed class OfferScreen : SellingWindow
{
    public const string WindowName = "OfferScreen";

    private static readonly PurchaseShare s_share = new(UserProperty.ACC_OfferShopPurchaseP, "OfferShopPurchased", "OfferShopOpenCount");

    public Label txtTitle { get; set; } = null!;

    /// <summary>A bundle's items in words.</summary>
    public Label txtBundle { get; set; } = null!;

    public ProductView Product { get; set; } = null!;

    public OfferPurchasedFrom offerScreenType { get; set; } = OfferPurchasedFrom.OfferPopup;

    /// <summary>The player opened it with the map's button.</summary>
    public bool isPopupClicked { get; set; }

    private static OfferController Offer => OfferController.instance;

    private bool IsPopup => offerScreenType == OfferPurchasedFrom.OfferPopup;

    internal void Show(SkuData product)
    {
        Product.Show(product);
        Product.BalanceItems();
        txtBundle.Object.Active = product.IsBundle;
        txtBundle.Text = BundleText.Of(product);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        s_share.CountOpening();
        FirebaseController.analytics.LogScreenName(ScreenName.offer_limitedtime);
        UserProfile.OnPurchaseArrived += RecordPurchase;
        Offer.OnOfferCompleted += OnOfferCompleted;
    }

    protected override void OnFirstFrame()
    {
        World.Shared<ThemeSales>().DisplaySessioncount++;
        UserProfile.instance?.UpdateShopOpenCount();
        Offer.ShowTitle(txtTitle);
        if (Offer.DrawProduct() is { } product)
            Show(product);
        if (!IsPopup)
            return;
        Offer.UpdatePopupShowCount();
        Object.PlaySound("rewardSound");
    }

    protected override void OnDisable()
    {
        UserProfile.OnPurchaseArrived -= RecordPurchase;
        Offer.OnOfferCompleted -= OnOfferCompleted;
        base.OnDisable();
        if (!IsPopup)
            Object.Destroy();
    }

    protected override void OnPurchased(SkuData product)
    {
        if (IsPopup && OfferController.IsOfferProduct(product))
            Close();
    }

    protected override void OnClosed()
    {
        CancelCalls();
        RecordVisit(EpisodeScreenManager.ScreenName, offerScreenType.ToString());
        if (clickedInApp.Count == 0)
            OfferSchedule.instance.RecordResult(null, offerScreenType, isPopupClicked);
    }

    private void RecordPurchase(SkuData product)
    {
        if (!OfferController.IsOfferProduct(product))
            return;
        s_share.CountPurchase();
        clickedInApp.Add(product.inappdescription);
        OfferSchedule.instance.RecordResult(product, offerScreenType, isPopupClicked);
    }

    private void OnOfferCompleted()
    {
        if (IsPopup)
            Close();
        else
            Object.Active = false;
    }
}
