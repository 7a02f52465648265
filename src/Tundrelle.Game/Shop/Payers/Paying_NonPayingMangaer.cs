using System.Globalization;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Payers;

/// <summary>Knows whether the player has ever paid and how much at most, and picks the sale products that suit them.</summary>
public sealed class Paying_NonPayingMangaer
{
    private const string StoredAmount = "HighestPayAmount";

    public static Paying_NonPayingMangaer instance => World.Current.Shared<Paying_NonPayingMangaer>();

    /// <summary>A new purchase has changed the figures.</summary>
    [Dormant("nobody waits for it")]
    public event Action? OnSalePurchaseUpdate;

    public bool isPayingUser { get; private set; }

    /// <summary>The highest base price among the player's purchases.</summary>
    public decimal HighestPayAmount => (decimal)World.Current.Preferences.GetFloat(StoredAmount);

    /// <summary>The base price of the first product that <see cref="GetNextHighestSku"/> last returned.</summary>
    public decimal HighestNextAmount { get; private set; }

    /// <summary>A coin toss.</summary>
    public static bool isDisplayResult() => World.Current.Inbox.Chance.Coin();

    /// <summary>Updates the figures from the stored amount, the purchase document and the cloud's history.</summary>
    public void GetHighestPurchasedSkuPrice(bool isPurchase)
    {
        string[] bought = [.. UserProfile.instance?.PurchasedSkus ?? []];
        isPayingUser |= HighestPayAmount > 0 || bought.Length > 0 || DataBaseManager.instance.lstUserInAppTypes.Count > 0;
        decimal highest = bought.Select(PurchaseHistory.GetBasePriceFromSku).Concat(PurchaseHistory.CloudPrices).Append(HighestPayAmount).Max();
        World.Current.Preferences.SetFloat(StoredAmount, (float)highest);
        if (isPurchase)
            OnSalePurchaseUpdate?.Invoke();
    }

    /// <summary>The entry products for a player who has never paid; for a payer those of the next price step, or the two dearest.</summary>
    public IReadOnlyList<SkuData> GetNextHighestSku()
    {
        var catalogue = InAppDataManager.instance.InAppData;
        var forPayers = catalogue.Where(static product => product.id is >= 14 and <= 23).ToList();
        List<SkuData> products;
        if (!isPayingUser)
            products = [.. catalogue.Where(static product => product.id is 12 or 13).OrderBy(PriceAsText, StringComparer.Ordinal)];
        else if (forPayers.Find(product => product.baseprice > HighestPayAmount) is { } next)
            products = forPayers.FindAll(product => product.baseprice == next.baseprice);
        else
            products = [.. forPayers.OrderByDescending(static product => product.baseprice).Take(2)];
        if (products is [var first, ..])
            HighestNextAmount = first.baseprice;
        return products;
    }

    private static string PriceAsText(SkuData product) => product.baseprice.ToString(CultureInfo.InvariantCulture);
}
