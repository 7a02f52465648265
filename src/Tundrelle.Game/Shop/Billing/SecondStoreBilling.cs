using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>An item that the player has paid for in the second store.</summary>
public sealed record OwnedItem(string ItemId, string PurchaseId, bool IsConsumable);

/// <summary>The port of a store that lists what the player owns instead of delivering orders again.</summary>
[Dormant("no second store is connected")]
public interface ISecondStore
{
    void GetProductsDetails(Action<IReadOnlyList<StoreProduct>> done);

    /// <summary>Lists the lasting items, and the consumable ones that are not consumed yet.</summary>
    void GetOwnedList(Action<IReadOnlyList<OwnedItem>> done);

    /// <param name="done">A payment that failed gives null or an item without a purchase id.</param>
    void StartPayment(string itemId, Action<OwnedItem?> done);

    void Consume(string purchaseId);
}

/// <summary>Sells through an <see cref="ISecondStore"/>. An item is consumed only after its grant is saved.</summary>
[Dormant("no second store is connected")]
public sealed class SecondStoreBilling(ISecondStore store) : IBilling
{
    private readonly HashSet<string> _toConsume = [];

    public event Action<StoreOrder>? Purchased;

    public event Action<string, string>? Failed;

    public bool IsPractice => false;

    public void Connect(IReadOnlyList<SkuData> products, Action<IReadOnlyList<StoreProduct>?> done) => Restore(done);

    public void Buy(string productId) => store.StartPayment(productId, item =>
    {
        if (item is { PurchaseId.Length: > 0 })
            Deliver(item);
        else
            Failed?.Invoke(productId, FailureReason.UserCancelled);
    });

    public void Restore(Action<IReadOnlyList<StoreProduct>?> done) => store.GetProductsDetails(products => store.GetOwnedList(owned =>
    {
        done([.. products.Select(product => product with { IsOwned = owned.Any(item => item.ItemId == product.Id && !item.IsConsumable) })]);
        foreach (var item in owned.Where(static item => item.IsConsumable))
            Deliver(item);
    }));

    public void Finish(string orderId)
    {
        if (_toConsume.Remove(orderId))
            store.Consume(orderId);
    }

    private void Deliver(OwnedItem item)
    {
        if (item.IsConsumable)
            _toConsume.Add(item.PurchaseId);
        Purchased?.Invoke(new(item.ItemId, item.PurchaseId));
    }
}
