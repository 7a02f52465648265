using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>A world's connection to its store: knows whether the store is ready and what it offers.</summary>
public sealed class StorePurchaseManager
{
    private IReadOnlyList<StoreProduct>? _offered;
    private bool _isConnecting;

    public static StorePurchaseManager Instance => World.Current.Shared<StorePurchaseManager>();

    public event Action<StoreOrder>? OnSuccess;

    /// <summary>With the product id and a <see cref="FailureReason"/>.</summary>
    public event Action<string, string>? OnFailure;

    /// <summary>The store's products, and whether they came unasked at the start (true) or from a restore.</summary>
    public event Action<IReadOnlyList<StoreProduct>, bool>? OnProductRequestSuccess;

    /// <summary>The store has no products or cannot be reached; true at the start, false for a restore.</summary>
    public event Action<bool>? OnProductRequestFailure;

    /// <summary>The practice store, unless another is set before the game begins.</summary>
    public IBilling Store { get => field ??= new PracticeStore(World.Current); set; }

    public bool IsInitialized => _offered is not null;

    public void Init(IReadOnlyList<SkuData> products)
    {
        if (IsInitialized || _isConnecting)
            return;
        _isConnecting = true;
        Listen();
        Store.Connect(products, offered =>
        {
            _isConnecting = false;
            if (offered is null)
                World.Current.Log.Warn("IAP initialization failed!");
            else
                TakeProducts(offered, automated: true);
        });
    }

    /// <summary>A store that is not ready or lacks the product answers with a failure at once.</summary>
    public void Purchase(string productId)
    {
        if (_offered is null)
            OnFailure?.Invoke(productId, FailureReason.PurchasingUnavailable);
        else if (!_offered.Any(product => product.Id == productId && product.IsAvailable))
            OnFailure?.Invoke(productId, FailureReason.ProductUnavailable);
        else
            Store.Buy(productId);
    }

    public void Restore()
    {
        if (IsInitialized)
            Store.Restore(offered => TakeProducts(offered, automated: false));
        else
            OnProductRequestFailure?.Invoke(false);
    }

    /// <summary>Subscribes to the store, once, however often it is connected.</summary>
    private void Listen()
    {
        Store.Purchased -= Complete;
        Store.Purchased += Complete;
        Store.Failed -= Fail;
        Store.Failed += Fail;
    }

    private void Complete(StoreOrder order) => OnSuccess?.Invoke(order);

    private void Fail(string productId, string reason) => OnFailure?.Invoke(productId, reason);

    private void TakeProducts(IReadOnlyList<StoreProduct>? offered, bool automated)
    {
        _offered = offered ?? _offered;
        if (offered is [_, ..])
            OnProductRequestSuccess?.Invoke(offered, automated);
        else
            OnProductRequestFailure?.Invoke(automated);
    }
}
