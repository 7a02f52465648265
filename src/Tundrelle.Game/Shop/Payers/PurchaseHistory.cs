using System.Globalization;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Payers;

/// <summary>What the game derives from the player's purchases.</summary>
public static class PurchaseHistory
{
    private const decimal HighTotal = 9.99m;
    private const int FrequentFrom = 3;

    private static readonly string[] s_highPriced =
    [
        .. new[]
        {
            "coin31", "coin41", "coin51", "coin61", "specialthemepaying",
            "payingsalecoins2", "payingsalecoins3", "payingsalecoins4", "payingsalecoins5",
            "payingsalebundle2", "payingsalebundle3", "payingsalebundle4", "payingsalebundle5",
        }.Select(InAppDataManager.IdOf),
    ];

    /// <summary>The base prices of the cloud's purchase history, oldest first. Products that the catalogue lacks are skipped.</summary>
    public static IReadOnlyList<decimal> CloudPrices
        => [.. DataBaseManager.instance.lstUserInAppTypes.Select(InAppDataManager.instance.GetSkuDataForDescriptions).OfType<SkuData>().Select(static product => product.baseprice)];

    /// <summary>0 for a product that the catalogue lacks.</summary>
    public static decimal GetBasePriceFromSku(string sku) => InAppDataManager.instance.GetSkuDataForKey(sku)?.baseprice ?? 0;

    /// <summary>The payer tier of a player who bought these products.</summary>
    public static string TierOf(IReadOnlyList<string> skus)
    {
        bool isHighPrice = skus.Any(s_highPriced.Contains) || skus.Sum(GetBasePriceFromSku) > HighTotal;
        return (isHighPrice, skus.Count) switch
        {
            (true, >= FrequentFrom) => "Both",
            (true, _) => "Whale",
            (false, >= FrequentFrom) => "Frequent",
            (false, > 0) => "BabyFish",
            _ => "Normal",
        };
    }

    /// <summary>Sets the profile's payer tier from its purchase document.</summary>
    /// <param name="shouldUpdateData">Also tells the cloud.</param>
    public static void ReadPurchaseDetails(bool shouldUpdateData)
    {
        if (UserProfile.instance is not { } profile)
            return;
        profile.PayingUserType = TierOf([.. profile.PurchasedSkus]);
        if (shouldUpdateData)
            DataBaseManager.instance.UpdatePayingUserData();
    }

    /// <summary>The server offer that suits the cloud's purchase history; null when that is empty.</summary>
    public static OfferChoice? CheckForOffer() => OfferChoice.For(CloudPrices);

    /// <summary>The report after a purchase: keeps the circumstances of the first one.</summary>
    /// <param name="reasonId">A <see cref="ShopOpener.Reason"/>, or 10 for an order from an earlier run.</param>
    public static void FlurryForInapp(SkuData product, int reasonId)
    {
        int level = UserProfile.lastUnlokedLevel;
        if (UserProfile.instance is { } profile && profile.GetTotalInAppCount() == 1 && profile.GetLevelData(level, "") is { } record)
        {
            World.Current.Preferences.SetString(
                "FirstInAppDetails", string.Create(CultureInfo.InvariantCulture, $"{product.baseprice}_{reasonId}_LN-{level}_Retry-{record.LevelRetry}"));
        }
        ReadPurchaseDetails(shouldUpdateData: true);
    }
}
