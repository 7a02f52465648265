using Tundrelle.Engine.Outside;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Billing;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>A store that cannot be reached at times, refuses purchases, and delivers some orders twice.</summary>
internal sealed class UnsureStore : IBilling
{
    private readonly IBilling _store;
    private readonly InboxLine _line;
    private readonly Trouble _trouble;

    public UnsureStore(IBilling store, InboxLine line, Trouble trouble)
    {
        (_store, _line, _trouble) = (store, line, trouble);
        store.Purchased += order =>
        {
            Purchased?.Invoke(order);
            if (trouble.Hits(Port.Store))
                line.Post(() => Purchased?.Invoke(order));
        };
        store.Failed += (product, reason) => Failed?.Invoke(product, reason);
    }

    public event Action<StoreOrder>? Purchased;

    public event Action<string, string>? Failed;

    public bool IsPractice => _store.IsPractice;

    public void Connect(IReadOnlyList<SkuData> products, Action<IReadOnlyList<StoreProduct>?> done)
    {
        if (_trouble.Hits(Port.Store))
            _line.Post(() => done(null));
        else
            _store.Connect(products, done);
    }

    public void Buy(string productId)
    {
        if (_trouble.Hits(Port.Store))
            _line.Post(() => Failed?.Invoke(productId, "SignatureInvalid"));
        else
            _store.Buy(productId);
    }

    public void Restore(Action<IReadOnlyList<StoreProduct>?> done)
    {
        if (_trouble.Hits(Port.Store))
            _line.Post(() => done(null));
        else
            _store.Restore(done);
    }

    public void Finish(string orderId) => _store.Finish(orderId);
}
