using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Billing;

namespace Tundrelle.Game.Tests.Shop;

/// <summary>A store that answers a purchase only when the test says so.</summary>
internal sealed class ScriptedStore : IBilling
{
    public event Action<StoreOrder>? Purchased;

    public event Action<string, string>? Failed;

    public bool IsPractice => false;

    public List<string> Finished { get; } = [];

    public void Connect(IReadOnlyList<SkuData> products, Action<IReadOnlyList<StoreProduct>?> done)
        => done([.. products.Select(static product => new StoreProduct(product.sku, "1 €", "EUR", IsAvailable: !product.sku.EndsWith("coin61", StringComparison.Ordinal)))]);

    public void Buy(string productId) { }

    public void Restore(Action<IReadOnlyList<StoreProduct>?> done) => done(null);

    public void Finish(string orderId) => Finished.Add(orderId);

    public void Complete(string productId, string orderId) => Purchased?.Invoke(new(productId, orderId, Receipt: "unreadable"));

    public void Fail(string productId) => Failed?.Invoke(productId, FailureReason.UserCancelled);
}
