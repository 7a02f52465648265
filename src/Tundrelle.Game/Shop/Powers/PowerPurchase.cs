using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop.Powers;

/// <summary>Sells one pack of three boosters.</summary>
public sealed class PowerPurchase : PowerPopup
{
    protected override IReadOnlyList<gameplayPowerDetails> Options => [PowerPrices.PackOf(Power_Id)];

    protected override bool Pay(int coins) => UserProfile.DeductCurrency(coins, shouldUpdateAWS: false);
}
