using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop.Powers;

/// <summary>One quantity of a power and its price in coins.</summary>
/// <param name="OfferValue">Percent saved against single powers.</param>
public sealed record gameplayPowerDetails(int PowerCount, int CoinValue, int OfferValue = 0);

/// <summary>What the power popups charge and say.</summary>
internal static class PowerPrices
{
    private const int PackSize = 3;
    private const int LargePackSize = 6;
    private const int OtherPackPrice = 50;

    /// <summary>Coins for a pack, by power id from 1.</summary>
    private static readonly int[] s_packPrices = [42, 30, 50, 44, 44, 36, 35, 25, 30, 30];

    public static gameplayPowerDetails PackOf(int powerId)
        => new(PackSize, powerId >= 1 && powerId <= s_packPrices.Length ? s_packPrices[powerId - 1] : OtherPackPrice);

    /// <summary>A single power costs two fifths of the pack; twice the pack costs a quarter of a pack less than two.</summary>
    public static gameplayPowerDetails[] TiersOf(int powerId)
    {
        int pack = PackOf(powerId).CoinValue;
        int single = (int)Math.Round(pack * 0.4);
        return [Tier(1, single), Tier(PackSize, pack), Tier(LargePackSize, (int)Math.Round(pack * 1.75))];

        gameplayPowerDetails Tier(int count, int coins) => new(count, coins, 100 * (count * single - coins) / (count * single));
    }

    /// <summary>The text ids of a power's name and description; null for one that has none.</summary>
    public static (string Title, string Description)? TextsOf(int powerId) => powerId switch
    {
        PowerId.PlusOne => ("txt_pwrPurchseTitle3", "txt_pwrPurchse3"),
        PowerId.Hammer => ("txt_pwrPurchseTitle1", "txt_pwrPurchse1"),
        PowerId.FillTray => ("txt_pwrPurchseTitle4", "txt_pwrPurchse4"),
        PowerId.Bomb => ("txt_pwrPurchseTitle7", "txt_pwrPurchse7"),
        PowerId.CookieBreaker => ("txt_pwrPurchseTitle11", "txtCookiePowerHint"),
        PowerId.Rainbow => ("txt_moreBoosters", "txt_pwrPurchse8"),
        PowerId.FreezeBlast => ("txt_moreBoosters", "txt_pwrPurchse6"),
        PowerId.RocketBooster => ("txt_moreBoosters", "txt_pwrPurchse5"),
        PowerId.BombStripe => ("txt_moreBoosters", "txt_pwrPurchse9"),
        _ => null,
    };
}
