using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Windows;

namespace Tundrelle.Game.Shop.Powers;

/// <summary>Opens in a level when a power that has run out is pressed, and sells it in three quantities.</summary>
public sealed class PowerPurchase_Gameplay : PowerPopup
{
    private static readonly PurchaseShare s_share = new(UserProperty.ACC_PowerShopTotalUsedP, StoredKeys.PowerShopTotalUsed, StoredKeys.PowerShopOpenCount);

    protected override IReadOnlyList<gameplayPowerDetails> Options => PowerPrices.TiersOf(Power_Id);

    protected override bool Pay(int coins) => UserProfile.DeductCurrency(coins);

    protected override void OnBought(gameplayPowerDetails offer)
    {
        s_share.CountPurchase();
        GamePlayUI.instance.setGamePowerTextCount(Power_Id, isfromPurchse: true, isFromVideo: false);
        FirebaseController.analytics.LogSpecurrencyForPowers(Power_Id, offer.CoinValue);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        s_share.CountOpening();
    }
}
