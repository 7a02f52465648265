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
    /// <param name="coinsShownAfter">Seconds by which coin displays wait.</param>
    public void ProcessInAppReward(SkuData skuData, PaidOrder? order = null, float coinsShownAfter = 0)
    {
        Static.PurchaseArrived?.Invoke(skuData);
        CreatePurchaseDetailsNode(skuData, order);
        World.Preferences.SetInt(StoredKeys.PurchaseStatus, 1);
        foreach (var item in skuData.purchaserewardsdata)
        {
            if (item.rewardtype == PurchaseRewards.AdRemoval)
                AddCurrency(CoinsForAdRemoval, GoldType.Free, coinsShownAfter);
            else if (item.Kind is { } kind)
                Grant([new(kind, item.rewardvalue)], RewardSource.Purchase, coinsShownAfter);
        }
        HasPurchasedPowerBundle |= skuData.IsBundle;
        Static.PurchaseGranted?.Invoke(skuData);
    }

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
