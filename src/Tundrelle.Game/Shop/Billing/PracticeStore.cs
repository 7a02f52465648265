using System.Globalization;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>The store of the desktop game. It asks on a sheet of its own, takes no money, and otherwise behaves like a real one.</summary>
public sealed class PracticeStore(World world) : IBilling
{
    private readonly InboxLine _line = world.Inbox.OpenLine();
    private readonly PracticeLedger _ledger = new();
    private IReadOnlyList<SkuData> _products = [];

    public event Action<StoreOrder>? Purchased;

    public event Action<string, string>? Failed;

    public bool IsPractice => true;

    public void Connect(IReadOnlyList<SkuData> products, Action<IReadOnlyList<StoreProduct>?> done)
    {
        _products = products;
        Restore(done);
        foreach (var order in _ledger.Unfinished)
            Deliver(order);
    }

    public void Buy(string productId)
    {
        if (_products.FirstOrDefault(product => product.sku == productId) is not { } product)
            Refuse(productId, FailureReason.ProductUnavailable);
        else if (IsOwned(product))
            Refuse(productId, FailureReason.DuplicateTransaction);
        else
            PracticeSheet.Ask(product, () => Deliver(_ledger.Add(productId, world.UtcNow)), () => Refuse(productId, FailureReason.UserCancelled));
    }

    public void Restore(Action<IReadOnlyList<StoreProduct>?> done)
    {
        string currency = RegionCurrency.Of(world.Options.Region);
        _line.Post(() => done([.. _products.Select(product => new StoreProduct(product.sku, PriceOf(product), currency, IsOwned: IsOwned(product)))]));
    }

    public void Finish(string orderId) => _ledger.Finish(orderId);

    /// <summary>Without a currency sign: the buttons show play money in its place.</summary>
    internal static string PriceOf(SkuData product) => product.baseprice.ToString("0.00", CultureInfo.InvariantCulture);

    private bool IsOwned(SkuData product) => !product.isconsumable && _ledger.Has(product.sku);

    private void Deliver(StoreOrder order) => _line.Post(() => Purchased?.Invoke(order));

    private void Refuse(string productId, string reason) => _line.Post(() => Failed?.Invoke(productId, reason));
}
