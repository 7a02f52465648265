using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Sales.Timed;

/// <summary>The popup of the timed offer.</summary>
public sealed class SuperSale : SaleWindow
{
    private const string ForPaying = "specialoffer01", ForNonPaying = "specialoffer02";

    private static readonly PurchaseShare s_share = new(UserProperty.ACC_SuperSalePurchaseP, StoredKeys.SuperSalePurchased, StoredKeys.SuperSaleOpenCount)
    {
        ToastLabel = "SuperShopPurchasePercent",
    };

    /// <summary>Set when the rescue popup has closed for this one.</summary>
    internal Action? ReopenRescue { get; set; }

    /// <summary>A player who has never paid gets the deeper discount.</summary>
    internal static SkuData Product => ProductNamed(InAppoffersManager.instance.IsOfferActive() == InAppoffersManager.NonPaying ? ForNonPaying : ForPaying);

    internal static bool Sells(SkuData product) => product.sku == InAppDataManager.IdOf(ForPaying) || product.sku == InAppDataManager.IdOf(ForNonPaying);

    protected override bool HasEnded => InAppoffersManager.instance.HasEnded;

    protected override void OnFirstFrame()
    {
        UserProfile.instance?.UpdateShopOpenCount();
        s_share.CountOpening();
        Show(withOldPrice: false, Product);
        txtDescription!.setTextWithID("txt_specialoffertime", new TextFormation("###", InAppoffersManager.offerTimeout / 3600));
    }

    protected override void OnSold(SkuData product)
    {
        s_share.CountPurchase();
        InAppDataManager.instance.AfterSuccess = ReopenRescue;
        ReopenRescue = null;
    }

    protected override void OnClosed()
    {
        RecordVisit(lastScreen == "RescueScreen" ? lastScreen : "Episode", "Super Sale");
        ReopenRescue?.Invoke();
    }
}
