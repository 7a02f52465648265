using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Powers;

/// <summary>Sells one pack of three boosters.</summary>
public sealed class PowerPurchase : PowerPopup
{
    protected override IReadOnlyList<gameplayPowerDetails> Options => [PowerPrices.PackOf(Power_Id)];

    protected override bool Pay(int coins) => UserProfile.DeductCurrency(coins, shouldUpdateAWS: false);

    protected override void OnBought(gameplayPowerDetails offer)
    {
        foreach (var window in StackManager.instance.GameWindowStack)
            window.GetBelow<BoosterPanel>()?.GetPowerData();
    }
}
