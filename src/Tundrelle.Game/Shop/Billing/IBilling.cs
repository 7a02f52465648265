using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>A product as the store offers it.</summary>
/// <param name="Price">The price as it is displayed.</param>
/// <param name="Currency">An ISO code; may be empty.</param>
/// <param name="IsOwned">It is not consumable and the player has bought it.</param>
public sealed record StoreProduct(string Id, string Price, string Currency, bool IsAvailable = true, bool IsOwned = false);

/// <summary>A purchase that the store has completed.</summary>
public sealed record StoreOrder(string ProductId, string OrderId, string Token = "", string Receipt = "");

/// <summary>The failure reasons that the game knows. A store may name others.</summary>
public static class FailureReason
{
    public const string UserCancelled = nameof(UserCancelled);
    public const string PurchasingUnavailable = nameof(PurchasingUnavailable);
    public const string ProductUnavailable = nameof(ProductUnavailable);

    /// <summary>The player owns the product already.</summary>
    public const string DuplicateTransaction = nameof(DuplicateTransaction);
}

/// <summary>
/// The store that sells the game's products. It answers on the game's thread and never inside a call. It may answer late or twice,
/// and it delivers a completed order again at every start until the order is finished.
/// </summary>
public interface IBilling
{
    event Action<StoreOrder>? Purchased;

    /// <summary>With the product id and a <see cref="FailureReason"/>.</summary>
    event Action<string, string>? Failed;

    /// <summary>This store charges no money.</summary>
    bool IsPractice { get; }

    /// <param name="done">Gets the products that the store offers; null when it cannot be reached.</param>
    void Connect(IReadOnlyList<SkuData> products, Action<IReadOnlyList<StoreProduct>?> done);

    void Buy(string productId);

    /// <inheritdoc cref="Connect"/>
    void Restore(Action<IReadOnlyList<StoreProduct>?> done);

    /// <summary>Confirms that an order has been granted and saved.</summary>
    void Finish(string orderId);
}
