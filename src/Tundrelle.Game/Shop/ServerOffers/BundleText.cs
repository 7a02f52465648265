using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>The items of a bundle in words, such as "60 coins + 3 kinds of power + 1 hour of lives".</summary>
public static class BundleText
{
    /// <summary>A bundle with more kinds of power than this is called a set.</summary>
    private const int MostCounted = 7;

    public static string Of(SkuData bundle)
    {
        var texts = LocaleManager.instance;
        PurchaseRewards[] powers =
            [.. bundle.purchaserewardsdata.Where(static item => item is { rewardtype: not (PurchaseRewards.Coin or PurchaseRewards.InfiniteLives), rewardvalue: not 0 })];
        string?[] parts =
        [
            bundle.rewardtext > 0 ? texts.GetFormattedTextFromID("txt_coins_TB", new TextFormation("###", GameCurrency.Format(bundle.rewardtext))) : null,
            powers.Length switch
            {
                0 => null,
                <= MostCounted => texts.GetFormattedTextFromID("txtPowers", new TextFormation("###", powers.Length)),
                _ when powers[0].rewardvalue > 1 => texts.GetFormattedTextFromID("txtAllXPower", new TextFormation("###", $"X{powers[0].rewardvalue}")),
                _ => texts.GetTextFromID("txtAllPowers"),
            },
            bundle.ValueOf(PurchaseRewards.InfiniteLives) switch
            {
                < 1 => null,
                1 => texts.GetTextFromID("txt1HrLife"),
                var hours => texts.GetFormattedTextFromID("txtHrsLife", new TextFormation("###", hours)),
            },
        ];
        return string.Join(" + ", parts.OfType<string>());
    }
}
