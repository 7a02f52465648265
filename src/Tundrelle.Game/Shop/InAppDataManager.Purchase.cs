using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Shop.Payers;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop;

/// <summary>
/// A completed order is granted exactly once: the grant and the order id are saved in one transaction, and only then is the order
/// finished. Until then the store delivers it again, and an order whose id is known is only finished.
/// </summary>
public sealed partial class InAppDataManager
{
    private const float WaitLimit = 30;
    private const float SuccessDelay = 1;
    private const float FailureDelay = 2;
    private const float PopupDelay = 1.25f;
    private const float PopupPause = 1.5f;
    private const int StartUpReason = 10;

    /// <summary>Plus a product id: the preference that holds the product's items at its last request.</summary>
    private const string RequestedItems = "RequestedRewards_";

    private string? _requested;
    private bool _isAnswered;
    private Action<string, bool>? _purchaseCompleted;

    /// <summary>A purchase has succeeded or failed; with its product id. Not raised for orders left over from an earlier run.</summary>
    public static event Action<string, bool> OnPurchaseCompleted
    {
        add => instance._purchaseCompleted += value;
        remove => Only<InAppDataManager>.Instance?._purchaseCompleted -= value;
    }

    /// <summary>The order id of the last completed purchase; empty after a failure.</summary>
    public string OrderReceiptId { get; private set; } = "";

    /// <summary>Runs once when the next success popup closes; a sale that replaced the rescue popup reopens it this way.</summary>
    public Action? AfterSuccess { get; set; }

    /// <summary>No purchase has been requested in this run, so a completed order comes from an earlier one.</summary>
    private bool CalledFromAwake => _requested is null;

    /// <summary>Asks the store for a product and blocks input until it answers.</summary>
    public void PurchaseProduct(string productId)
    {
        (_requested, _isAnswered) = (productId, false);
        World.Preferences.SetString("ProductId", productId);
        if (GetSkuDataForKey(productId) is { } product)
            World.Preferences.SetString(RequestedItems + productId, ProductCatalogue.WriteItems(product));
        DataBaseManager.instance.EnableCommonSync(ShouldCallDisableLoading: false, 0);

        // In game time, which stands still while the store's sheet is open.
        CancelCalls(nameof(EndWait));
        Later(WaitLimit, EndWait);
        Connection.Purchase(productId);
    }

    private void OnSuccess(StoreOrder completed)
    {
        var order = new PaidOrder(OrderIdOf(completed), IsPractice);
        if (UserProfile.instance is not { } profile || GetSkuDataForKey(completed.ProductId) is not { } product)
        {
            // The order stays unfinished, for a version of the game that can grant it.
            World.Log.Warn($"order {order.OrderId} of {completed.ProductId} cannot be granted");
            OnFailure(completed.ProductId, FailureReason.ProductUnavailable);
            return;
        }
        if (World.Preferences.GetString(RequestedItems + product.sku) is { Length: > 0 } items)
            product = ProductCatalogue.WithItems(product, items);
        DataBaseManager.instance.InsertUserPurchaseData(product, order);
        Start(FinishWhenSaved(order.OrderId));
        if (profile.HasOrder(order.OrderId))
            return;

        OrderReceiptId = order.OrderId;
        profile.UpdateTotalInAppCount();
        profile.ProcessInAppReward(product, order, PurchaseSuccess.CoversCountersAfter);
        if (product.sku == RemoveAdsId)
            RemoveAds();
        if (CalledFromAwake)
            PurchaseHistory.FlurryForInapp(product, StartUpReason);
        else
            Announce(product);
    }

    private static string OrderIdOf(StoreOrder order)
        => order.OrderId.Length > 0 ? order.OrderId : GooglePurchaseReceipt.GetGooglePurchaseData(order.Receipt)?.orderId is { Length: > 0 } id ? id : order.Token;

    private IEnumerator<Wait> FinishWhenSaved(string orderId)
    {
        // The grant is handed to the disk at the end of its step.
        long granted = World.Frame;
        yield return Wait.Until(() => World.Frame > granted + 1 && World.Store.IsSafe);
        Connection.Store.Finish(orderId);
    }

    /// <summary>Tells listeners and player of a purchase. An order for another product, perhaps a deferred one, leaves the request waiting.</summary>
    private void Announce(SkuData product)
    {
        if (product.sku == _requested)
        {
            _isAnswered = true;
            EndWait();
        }
        InputController.instance.DisableInputForDelay(PopupPause);
        Later(SuccessDelay, () => _purchaseCompleted?.Invoke(product.sku, true));
        Later(PopupDelay, () =>
        {
            PurchaseSuccess.Show(product, AfterSuccess);
            AfterSuccess = null;
        });
    }

    private void OnFailure(string productId, string reason)
    {
        if (_isAnswered || productId != _requested)
            return;
        _isAnswered = true;
        OrderReceiptId = "";
        if (productId == RemoveAdsId && reason == FailureReason.DuplicateTransaction)
        {
            EndWait();
            RemoveAds();
            StackManager.instance.ShowMessage("txt_congratulations", "txt_restoreSucess");
            return;
        }
        Later(FailureDelay, () =>
        {
            EndWait();
            _purchaseCompleted?.Invoke(productId, false);
        });
    }

    private void EndWait()
    {
        CancelCalls(nameof(EndWait));
        DataBaseManager.instance.DisableCommonSync(DisableForcefully: false);
    }
}
