using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>What the plain shop and the offer shop share: the pack rows, the counts of a visit and the return to the opener.</summary>
public abstract class CoinShopWindow : SellingWindow
{
    private const float AnnounceDelay = 1;

    private static readonly PurchaseShare s_fromMap = new(UserProperty.ACC_ShopUserPurchaseP, StoredKeys.ShopUserOpenPurchased, StoredKeys.ShopUserOpenCount);
    private static readonly PurchaseShare s_fromGame = new(UserProperty.ACC_ShopGamePurchaseP, StoredKeys.ShopGameOpenPurchased, StoredKeys.ShopGameOpenCount);

    public ShopOpener lastScreen { get; internal set; } = ShopOpener.None;

    private bool IsOpenedByPlayer => lastScreen == ShopOpener.Map;

    /// <summary>The free-coins videos as a share of the openings.</summary>
    protected PurchaseShare VideoShare => IsOpenedByPlayer
        ? s_fromMap with { Property = UserProperty.ACC_ShopUserVideoP, Purchases = StoredKeys.ShopUserOpenVideoUsed }
        : s_fromGame with { Property = UserProperty.ACC_ShopGameVideoP, Purchases = StoredKeys.ShopGameOpenVideoUsed };

    private ShopOrientation Shelves => Object.GetBelow<ShopOrientation>()!;

    private PurchaseShare Share => IsOpenedByPlayer ? s_fromMap : s_fromGame;

    /// <summary>The screen name for analytics.</summary>
    protected abstract ScreenName NameOfScreen(bool isInLevel);

    /// <summary>Whether a pack keeps its place when the rows are reversed for a payer.</summary>
    protected virtual bool StaysInPlace(SceneObject row) => false;

    protected void CountOpening()
    {
        Share.CountOpening();
        VideoShare.Report();
    }

    protected override void OnFirstFrame()
    {
        SetShopData();
        UserProfile.instance?.UpdateShopOpenCount();
        UserProfile.instance?.HasPurchasedPowerBundle = false;
        FirebaseController.analytics.Log_UserEnterInShop();
        FirebaseController.analytics.LogScreenName(NameOfScreen(GameProcess.instance is not null));
        if (lastScreen.LacksCoins)
            World.Preferences.SetInt(StoredKeys.NotEnoughConditionTriggered, 1);
        if (lastScreen == ShopOpener.Life)
            Later(AnnounceDelay, AnnounceOpening);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        InAppDataManager.instance.AdsRemoved += HideRemoveAds;
    }

    protected override void OnDisable()
    {
        Only<InAppDataManager>.Instance?.AdsRemoved -= HideRemoveAds;
        base.OnDisable();
    }

    protected override void Buy(SkuData product)
    {
        clickedInApp.Add(product.inappdescription);
        if (product.sku == InAppDataManager.RemoveAdsId)
            CoinShop.OpenRemoveAds();
        else
            base.Buy(product);
    }

    protected override void OnPurchased(SkuData product) => Share.CountPurchase();

    protected override void OnClosed()
    {
        CancelCalls();
        RecordVisit(lastScreen.Source, "Shop Screen");
        lastScreen.Return?.Invoke();
        UserProfile.instance?.HasPurchasedPowerBundle = false;
    }

    private void SetShopData()
    {
        var catalogue = InAppDataManager.instance;
        SceneObject[] rows = [.. Shelves.Packs.Object.Children];
        foreach (var (row, product) in rows.Zip(catalogue.InAppData))
            row.Get<ProductView>()!.Show(product);
        if (!InAppDataManager.AreAdsRemoved && catalogue.GetSkuDataForKey(InAppDataManager.RemoveAdsId) is { } removeAds)
            Shelves.RemoveAds.Show(removeAds);
        if (UserProfile.instance?.GetTotalInAppCount() > 0)
        {
            foreach (var row in rows.Where(row => !StaysInPlace(row)))
                row.MoveToBack();
        }
    }

    private void HideRemoveAds() => Shelves.RemoveAds.Object.Active = false;

    /// <summary>The life popup announces its own closing after the shop has opened, so the listeners are told of the shop again.</summary>
    private void AnnounceOpening()
    {
        StackManager.instance.invokeScreenStatusMethod(true, Object.Name);
        lastScreen = ShopOpener.None;
    }
}
