using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Payers;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.ServerOffers;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>The coin shop while a server offer runs: the offer's rows come before the packs.</summary>
public sealed class NewShopScreen : CoinShopWindow
{
    private IServerOffer? _offer;
    private bool _hasPurchased;

    public Label OfferTitle { get; set; } = null!;

    public ProductView CoinRow { get; set; } = null!;

    public ProductView BundleRow { get; set; } = null!;

    protected override ScreenName NameOfScreen(bool isInLevel) => isInLevel ? ScreenName.shop_coin_gameplay_offer : ScreenName.shop_coin_episode_offer;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        CountOpening();
        if (ShopEvents.Current.ServerOffer is not { isOfferAvailable: true } offer)
            return;
        _offer = offer;
        offer.OnOfferCompleted += Close;
        UserProfile.OnPurchaseArrived += RecordPurchase;
        OfferTitleText.Show(OfferTitle, offer.OfferTitle);
        ShowOffer(offer.OfferPurchaseType is "Both" or "Bundle" ? BundleRow : CoinRow, offer.OfferInAppSkus.ElementAtOrDefault(0));
        if (offer.OfferPurchaseType == "Both")
            ShowOffer(CoinRow, offer.OfferInAppSkus.ElementAtOrDefault(1));
    }

    protected override void OnDisable()
    {
        _offer?.OnOfferCompleted -= Close;
        UserProfile.OnPurchaseArrived -= RecordPurchase;
        base.OnDisable();
    }

    protected override void OnPurchased(SkuData product)
    {
        base.OnPurchased(product);
        if (IsOnTop)
            PurchaseHistory.FlurryForInapp(product, lastScreen.Reason);
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        if (!_hasPurchased)
            _offer?.RecordShopResult(null);
    }

    /// <summary>Runs in the step of the grant, because the offer's last purchase closes the shop before its answer comes.</summary>
    private void RecordPurchase(SkuData product)
    {
        _hasPurchased = true;
        if (OfferController.IsOfferProduct(product))
            _offer?.RecordShopResult(product);
    }

    private static void ShowOffer(ProductView row, string? sku)
    {
        if (InAppDataManager.instance.GetSkuDataForKey(sku ?? "") is not { } product)
            return;
        row.Show(product);
        row.BalanceItems();
    }
}
