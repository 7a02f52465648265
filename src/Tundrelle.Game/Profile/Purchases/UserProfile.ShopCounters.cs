namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const string ShopOpenings = "ShopOpenCount";
    private const string ShopOpeningsBeforePurchase = "ShopCountBeforePurchase";
    private const string PurchaseCount = "TotalInAppCount";

    public static int GetShopOpenCount() => World.Current.Preferences.GetInt(ShopOpenings);

    public int GetShopCountBeforePurchase() => World.Preferences.GetInt(ShopOpeningsBeforePurchase);

    public int GetTotalInAppCount() => World.Preferences.GetInt(PurchaseCount);

    /// <summary>Counts the opening of a shop, sale or offer screen.</summary>
    public void UpdateShopOpenCount()
    {
        World.Preferences.AddInt(ShopOpenings);
        UpdatePurchaseShopOpen();
        if (GetTotalInAppCount() > 0)
            World.Preferences.AddInt(StoredKeys.LevelShopCount);
    }

    public void UpdatePurchaseShopOpen() => World.Preferences.AddInt(ShopOpeningsBeforePurchase);

    public void ResetShopCountOnPurchase() => World.Preferences.SetInt(ShopOpeningsBeforePurchase, 0);

    /// <summary>Counts a purchase. The shop calls it before <see cref="ProcessInAppReward"/>.</summary>
    public void UpdateTotalInAppCount()
    {
        World.Preferences.AddInt(PurchaseCount);
        World.Preferences.AddInt(StoredKeys.LevelPurchaseCount);
    }
}
