using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>The server offer as the screens see it: its products, its phase and its limits. <see cref="OfferSchedule"/> drives it.</summary>
public sealed class OfferController : IServerOffer
{
    public const int MaxOfferPurchaseCount = 5;

    private const int DefaultPopupsInSession = 2;

    /// <summary>The value of "offerFinishedFor" that ends the timed offer for good.</summary>
    private const int ReplacedByServerOffer = 2;

    public static OfferController instance => World.Current.Shared<OfferController>();

    /// <summary>Raised again by each sync during the countdown.</summary>
    public event Action? OnOfferCountDownStarted;

    public event Action? OnOfferCountDownCompleted;

    /// <summary>Raised again by each sync while the offer is available.</summary>
    public event Action? OnOfferStarted;

    public event Action? OnOfferCompleted;

    public bool isOfferCountDownStarted { get; private set; }

    public bool isOfferAvailable { get; private set; }

    /// <summary>A constant of the operator.</summary>
    public static int MaxOfferPopupShowCount => World.Current.Preferences.GetInt(StoredKeys.OfferPopupCount, DefaultPopupsInSession);

    /// <summary>The popups shown in this session.</summary>
    public int CurrentOfferShowCount { get; private set; }

    public int CurrentPurchaseCount { get; internal set; }

    public string OfferDynamoDBName { get; private set; } = "";

    public string OfferPurchaseType { get; private set; } = "";

    public string OfferTitle { get; private set; } = "";

    public IReadOnlyList<string> OfferInAppSkus { get; private set; } = [];

    /// <summary>The popup may open without being asked for.</summary>
    public bool IsPopupDue => isOfferAvailable && CurrentOfferShowCount < MaxOfferPopupShowCount && CurrentPurchaseCount < MaxOfferPurchaseCount;

    /// <summary>An offer was loaded in this run, and it is not on sale now.</summary>
    public bool IsOver => OfferInAppSkus.Count > 0 && !isOfferAvailable;

    public static bool IsOfferProduct(SkuData product) => product.sku.Contains("spuseroffer", StringComparison.Ordinal);

    public void UpdatePopupShowCount() => CurrentOfferShowCount++;

    public void ResetPopupShowCount() => CurrentOfferShowCount = 0;

    /// <summary>Counts a purchase of the offer. The last one that is allowed ends it.</summary>
    public void UpdateOfferPurchaseCount()
    {
        if (isOfferAvailable && ++CurrentPurchaseCount >= MaxOfferPurchaseCount)
            OfferSchedule.instance.ResetOfferData();
    }

    /// <summary>The product for one showing; an offer of both kinds draws one of them. Null when the catalogue lacks it.</summary>
    public SkuData? DrawProduct()
    {
        int index = OfferPurchaseType == "Both" && World.Current.Looks.Coin() ? 1 : 0;
        return InAppDataManager.instance.GetSkuDataForKey(OfferInAppSkus.ElementAtOrDefault(index) ?? "");
    }

    public void RecordShopResult(SkuData? bought) => OfferSchedule.instance.RecordResult(bought, OfferPurchasedFrom.ShopScreen, isPopupClicked: false);

    /// <summary>Takes over the definition, and gives its items to the catalogue's products.</summary>
    internal void Apply(DynamicOfferDetails offer)
    {
        (OfferTitle, OfferDynamoDBName, OfferPurchaseType, OfferInAppSkus) = (offer.Title, offer.DynamoDBName, offer.Type, offer.Sku);
        foreach (string sku in OfferInAppSkus)
            InAppDataManager.instance.ChangeProduct(sku, offer.ApplyTo);
    }

    internal void CallOfferCountDownStartedEvent()
    {
        isOfferCountDownStarted = true;
        OnOfferCountDownStarted?.Invoke();
    }

    internal void CallOfferCountDownCompletedEvent()
    {
        isOfferCountDownStarted = false;
        OnOfferCountDownCompleted?.Invoke();
    }

    internal void CallOfferStartedEvent()
    {
        isOfferAvailable = true;
        World.Current.Preferences.SetInt(StoredKeys.OfferFinishedFor, ReplacedByServerOffer);
        OnOfferStarted?.Invoke();
    }

    internal void CallOfferCompletedEvent()
    {
        isOfferAvailable = false;
        OnOfferCompleted?.Invoke();
    }
}
