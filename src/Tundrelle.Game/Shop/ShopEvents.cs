using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop;

/// <summary>What the coin shop asks of the offers and sales.</summary>
public sealed class ShopEvents
{
    public static ShopEvents Current => World.Current.Shared<ShopEvents>();

    /// <summary>Asked in order half a second after the plain shop has opened, until one opens its popup and returns true.</summary>
    public List<Func<bool>> PopupsOverShop { get; } = [];

    public IServerOffer? ServerOffer { get; set; }
}

/// <summary>The server offer, as the coin shop shows it.</summary>
public interface IServerOffer
{
    event Action? OnOfferCompleted;

    bool isOfferAvailable { get; }

    /// <summary>In English.</summary>
    string OfferTitle { get; }

    /// <summary>"Bundle", "Both" (the bundle, then the coins), or anything else for coins.</summary>
    string OfferPurchaseType { get; }

    IReadOnlyList<string> OfferInAppSkus { get; }

    /// <summary>Counts a purchase of one of the offer's products in the shop, or with null a visit without any purchase.</summary>
    void RecordShopResult(SkuData? bought);
}
