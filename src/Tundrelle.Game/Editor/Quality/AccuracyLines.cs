using Tundrelle.Game.Profile;
using static Tundrelle.Game.Profile.StoredKeys;

namespace Tundrelle.Game.Editor.Quality;

/// <summary>The counters that the game keeps on how it is played, and the percentages worked out from them.</summary>
internal static class AccuracyLines
{
    public static IEnumerable<(string Header, string[] Lines)> Of(UserProfile profile)
    {
        var stored = profile.World.Preferences;
        yield return Section("Exta Move Video  :: ", [ExtraMoveVideoTooltipUsedCount, ExtraMoveVideoTooltipShowCount], whole: 1, "ExtMoveVidTltipP");
        yield return Section("Rescue Screen :: ",
            [RescueShowCount, RescueTotalUsed, RescueVideoUsed, RescueCoinUsed, RescueSpinUsed, RescueFreeSpinUsed], whole: 0,
            "RescueTotalUsedP", "RescueVideoUsedP", "RescueCoinUsedP", "RescueSpinP", "RescueFreeSpinP");
        yield return Section("Power  :: ", [TotalPowersUsed, TotalCompletedLevelsForPowers], whole: 1, "PowerPerLevelP");
        yield return Section("Boost  :: ", [BoostOpenPlayedCount, BoostPowersUsed], whole: 0, "BoostPowerP");
        yield return Section("LifeRefill  :: ", [LifeScreenShowCount, LifeRefilledCount, LifeRefilledVideoUsed, LifeRefilledCoinUsed], whole: 0,
            "LifeRefillP", "LifeVideoP", "LifeCoinP");
        yield return Section("Shop User Screen  :: ", [ShopUserOpenCount, ShopUserOpenVideoUsed, ShopUserOpenPurchased], whole: 0, "ShopUserVideoP", "ShopUserPurchaseP");
        yield return Section("Shop Game Screen  :: ", [ShopGameOpenCount, ShopGameOpenVideoUsed, ShopGameOpenPurchased], whole: 0, "ShopGameVideoP", "ShopGamePurchaseP");
        yield return Section("Offer shop Screen  :: ", [OfferShopOpenCount, OfferShopPurchased], whole: 0, "OfferShopPurchaseP");
        yield return Section("Starter Shop Screen  :: ", [StarterShopOpenCount, StarterShopPurchased], whole: 0, "StarterShopPurchaseP");
        yield return Section("Super Sale Screen  :: ", [SuperSaleOpenCount, SuperSalePurchased], whole: 0, "SuperSalePurchaseP");
        yield return ("Combo Power  :: ",
            [Counter(TotalCompletedLevelsForCombo), $"ComboUsedCount : {stored.GetInt(TotalCombosUsed)}", Share("ComboPerLevelP", TotalCombosUsed, TotalCompletedLevelsForCombo)]);
        yield return Section("Video  :: ", [AdVideoRequestCount, AdVideoLoadCount], whole: 0, "AdVideoLoadP");
        yield return Section("Othes  :: ", [CoinUsedCounter, CurrentCoinValue, RevenueGeneratedPowerCount, LevelsPlayedCount, AdVideoShownCount], whole: 0);
        yield return ("Game power screen  :: ",
        [
            $"PowerShopOpenCount :{stored.GetInt(PowerShopOpenCount)}",
            $"PowerShopTotalUsed :{stored.GetInt(PowerShopTotalUsed)}",
            $"PowerShopTotalUsedP :{profile.Acc_ParacentCal(PowerShopTotalUsed, PowerShopOpenCount)}%",
        ]);

        // The counter at the index "whole" is the denominator; each label names the share of one of the others, in their order.
        (string, string[]) Section(string header, string[] keys, int whole, params string[] labels)
            => (header, [.. keys.Select(Counter), .. labels.Zip(keys.Where(key => key != keys[whole]), (label, part) => Share(label, part, keys[whole]))]);

        string Counter(string key) => $"{key} : {stored.GetInt(key)}";

        string Share(string label, string part, string whole) => $"{label} : {profile.Acc_ParacentCal(part, whole)} %";
    }
}
