using Tundrelle.Engine.Binding;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>
/// The base of every window that sells for money: it buys the product of a pressed price tag, hears the answer and records the
/// visit. The grant and the success popup come from <see cref="InAppDataManager"/>.
/// </summary>
public abstract class SellingWindow : ShopPopup, IWindowClosed
{
    private const float PurchaseDelay = 0.4f;

    private double _openedAt;

    /// <summary>The descriptions of the products that the visit record names.</summary>
    protected List<string> clickedInApp { get; } = [];

    /// <summary>A banner is on top when the window that holds it is.</summary>
    protected bool IsOnTop => StackManager.instance.PeekScreen() is { } top && (top == Object || top == Object.Parent);

    [Bound]
    public void OnPurchaseButtonPressed()
    {
        if (World.Pointer.Clicked?.Get<StoreSKU>() is not { } tag)
            return;
        Answer(() =>
        {
            if (RequireInternet() && InAppDataManager.instance.GetSkuDataForKey(tag.sku) is { } product)
                Buy(product);
        }, PurchaseDelay, pause: 2 * PurchaseDelay);
    }

    public void OnWindowClosed()
    {
        InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;
        OnClosed();
    }

    protected virtual void Buy(SkuData product) => InAppDataManager.instance.PurchaseProduct(product.sku);

    /// <summary>A product has been granted while this window is open; it may have been bought in another one.</summary>
    protected abstract void OnPurchased(SkuData product);

    /// <summary>A purchase has failed while this window is on top.</summary>
    protected virtual void OnPurchaseFailed() => PurchaseFail.Show();

    /// <summary>The window has left the stack: the time for <see cref="RecordVisit"/>.</summary>
    protected abstract void OnClosed();

    /// <summary>Sends the visit to the cloud. The world stands still in the background, so time spent there does not count.</summary>
    protected void RecordVisit(string openFrom, string screenName)
    {
        if (!Constants.AWSSync || UserProfile.instance is not { } profile)
            return;
        int spentTime = (int)Math.Ceiling(World.RealTime - _openedAt);
        DataBaseManager.instance.InsertUserShopDetails(openFrom, spentTime, string.Join(';', clickedInApp), profile.GetShopCountBeforePurchase(), screenName);
        if (clickedInApp.Count > 0)
            profile.ResetShopCountOnPurchase();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _openedAt = World.RealTime;
        InAppDataManager.OnPurchaseCompleted += OnPurchaseCompletedEvent;
    }

    protected override void OnDisable()
    {
        InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;
        base.OnDisable();
    }

    protected virtual void OnPurchaseCompletedEvent(string productId, bool didSucceed)
    {
        if (didSucceed)
            OnPurchased(InAppDataManager.instance.GetSkuDataForKey(productId)!);
        else if (IsOnTop)
            OnPurchaseFailed();
    }
}
