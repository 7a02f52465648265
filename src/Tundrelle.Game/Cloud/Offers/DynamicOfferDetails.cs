using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Cloud.Offers;

/// <summary>The operator's definition of a server offer. A missing attribute reads as 0 or as an empty text.</summary>
public sealed class DynamicOfferDetails(Row row)
{
    /// <summary>Keeps a mistyped length within the range of dates.</summary>
    private const decimal MostHours = 100_000;

    private static readonly (string Attribute, string RewardType)[] s_bundleItems =
    [
        ("BundleCoins", PurchaseRewards.Coin), ("SugarSurge", "power-1"), ("ScoopPower", "power-2"), ("GlacierMaker", "power-4"),
        ("PowerPopsicle", "power-6"), ("RainbowPower", "power-7"), ("FreezeBlast", "power-8"), ("RocketPop", "power-9"),
        ("StripedSlushy", "power-10"), ("InfiniteLife", PurchaseRewards.InfiniteLives),
    ];

    private static readonly string[] s_others =
    [
        "OfferId", "Title", "Description", "DynamoDBName", "IsPaying", "Price", "CountdownHours", "Hours", "Type", "Sku", "Coins", "CoinDiscountValue",
        "DiscountValue",
    ];

    /// <summary>"Bundle", "Both" (the bundle, then the coins), or anything else for coins.</summary>
    public string Type => row.Text("Type");

    public IReadOnlyList<string> Sku => row.Text("Sku").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>In English.</summary>
    public string Title => row.Text("Title");

    /// <summary>The last part of the key under which all players' visits are counted.</summary>
    public string DynamoDBName => row.Text("DynamoDBName");

    /// <summary>From the assignment to the start.</summary>
    public TimeSpan CountdownHours => Length("CountdownHours");

    /// <summary>From the start to the end.</summary>
    public TimeSpan Hours => Length("Hours");

    /// <summary>Whether an offer may have that attribute. A misspelt item would be missing from what is sold.</summary>
    public static bool IsKnown(string attribute) => s_others.Contains(attribute) || s_bundleItems.Any(item => item.Attribute == attribute);

    /// <summary>A product of the catalogue with this offer's items and discount. The offer names no former price.</summary>
    public SkuData ApplyTo(SkuData product)
    {
        var wanted = product.IsBundle ? s_bundleItems : [("Coins", PurchaseRewards.Coin)];
        PurchaseRewards[] items = [.. wanted.Select(item => new PurchaseRewards(item.RewardType, row.Int(item.Attribute))).Where(static item => item.rewardvalue > 0)];
        product = product with { purchaserewardsdata = items, actualprice = product.price };
        return product with
        {
            rewardtext = product.ValueOf(PurchaseRewards.Coin),
            discount = product.IsBundle ? row.Int("DiscountValue") : items.Length > 0 ? row.Int("CoinDiscountValue") : 0,
        };
    }

    private TimeSpan Length(string attribute) => TimeSpan.FromHours((double)Math.Clamp(row[attribute]?.Number ?? 0, 0, MostHours));
}
