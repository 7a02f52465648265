using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const string PurchasedProduct = "PurchasedProduct";
    private const int NoPurchaseReason = -1;
    private const int DefaultCoinsForAdRemoval = 25;

    private sealed partial class Shared
    {
        public Action<SkuData>? PurchaseArrived;
        public Action? PurchaseRecorded;
        public Action? SpecialOfferBought;
        public Action<SkuData>? PurchaseGranted;
    }

    /// <summary>A product is about to be granted: the time for its success popup and for ending the offers that it belongs to.</summary>
    public static event Action<SkuData>? OnPurchaseArrived
    {
        add => Static.PurchaseArrived += value;
        remove => Static.PurchaseArrived -= value;
    }

    /// <summary><see cref="PurchasedSkus"/> has grown, so the payer is to be classified again.</summary>
    public static event Action? OnPurchaseRecorded
    {
        add => Static.PurchaseRecorded += value;
        remove => Static.PurchaseRecorded -= value;
    }

    /// <summary>A special offer was bought. A listener takes over writing the preference "offerFinishedFor".</summary>
    public static event Action? OnSpecialOfferBought
    {
        add => Static.SpecialOfferBought += value;
        remove => Static.SpecialOfferBought -= value;
    }

    /// <summary>All items of a product have been granted.</summary>
    public static event Action<SkuData>? OnPurchaseGranted
    {
        add => Static.PurchaseGranted += value;
        remove => Static.PurchaseGranted -= value;
    }

    /// <summary>The product ids of all purchases, oldest first.</summary>
    public IEnumerable<string> PurchasedSkus => xdoc_purchaseDetails.All(PurchasedProduct).Select(static entry => entry["sku"] ?? "");

    /// <summary>The payer class; the shop derives it from <see cref="PurchasedSkus"/>.</summary>
    public string PayingUserType { get; set; } = "Normal";

    /// <summary>A bundle was bought since the shop opened; cleared when it closes.</summary>
    public bool HasPurchasedPowerBundle { get; set; }

    /// <summary>The coins that come with the removal of adverts.</summary>
    public static int CoinsForAdRemoval => World.Current.Preferences.GetInt("remove_ads_coin_value", DefaultCoinsForAdRemoval);

    /// <summary>Whether that order of the store has been granted.</summary>
    public bool HasOrder(string orderId) => xdoc_purchaseDetails.All(PurchasedProduct).Any(entry => entry["orderId"] == orderId);

    /// <summary>Records a completed purchase and grants its items. Nothing else writes a purchase record.</summary>
    public void ProcessInAppReward(SkuData skuData, PaidOrder? order = null)
    {
        Static.PurchaseArrived?.Invoke(skuData);
        CreatePurchaseDetailsNode(skuData, order);
        World.Preferences.SetInt(StoredKeys.PurchaseStatus, 1);
        foreach (var (type, value) in skuData.purchaserewardsdata)
        {
            if (type == "AdRemove")
                AddCurrency(CoinsForAdRemoval, GoldType.Free, shownAfter: BoughtCoinsDelay);
            else if (KindOfProductItem(type) is { } kind)
                Grant([new(kind, value)], RewardSource.Purchase);
        }
        if (skuData.sku.EndsWith("specialoffer01", StringComparison.Ordinal) || skuData.sku.EndsWith("specialoffer02", StringComparison.Ordinal))
        {
            if (Static.SpecialOfferBought is { } listeners)
                listeners();
            else
                World.Preferences.SetInt(StoredKeys.OfferFinishedFor, 1);
        }
        HasPurchasedPowerBundle |= skuData.IsBundle;
        Static.PurchaseGranted?.Invoke(skuData);
    }

    /// <summary>Null for an item that grants nothing of its own kind.</summary>
    public static GameRewardType? KindOfProductItem(string? type) => type switch
    {
        "coin" => GameRewardType.Coin,
        "power-1" => GameRewardType.PlusOne,
        "power-2" => GameRewardType.hammer,
        "power-4" => GameRewardType.FillTray,
        "power-6" => GameRewardType.PlusPower,
        "power-7" => GameRewardType.Rainbow,
        "power-8" => GameRewardType.BombPlus,
        "power-9" => GameRewardType.Rocket,
        "power-10" => GameRewardType.BombStripe,
        "power-11" => GameRewardType.CookieKid,
        "power-20" => GameRewardType.InfiniteLife,
        _ => null,
    };

    private void CreatePurchaseDetailsNode(SkuData product, PaidOrder? order)
    {
        string now = StoredTime.Write(StoredTime.LocalNow);
        var record = new DocumentEntry(PurchasedProduct, [])
            .With("id", PurchasedSkus.Count() + 1)
            .With("sku", product.sku)
            .With("price", product.price)
            .With("date", now)
            .With("levelNumber", lastUnlokedLevel)
            .With("balance", CurrencyBalance)
            .With("reason", NoPurchaseReason)
            .With("fbLogin", SocialAccount.isUserLoggedIn ? "true" : "false")
            .With("currentEpisode", GetEpisodeNumberFromLevelNumber(lastUnlokedLevel, ""))
            .With("levelRetry", GetLevelData(lastUnlokedLevel, "")?.LevelRetry ?? 0);
        xdoc_purchaseDetails.Entries.Add(order is null ? record : record.With("orderId", order.OrderId).With("practice", order.IsPractice ? "true" : "false"));
        World.Preferences.SetString("InAppPurchasedDay", now);
        xdoc_purchaseDetails.Save();
        Static.PurchaseRecorded?.Invoke();
    }
}
