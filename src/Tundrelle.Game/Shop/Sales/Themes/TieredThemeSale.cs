using System.Globalization;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Payers;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>A theme sale whose products suit what the player has paid before. The cloud counts its visits for each price tier.</summary>
public abstract class TieredThemeSale : SaleWindow
{
    private PurchaseType _purchaseType;

    /// <summary>The tier's row in the statistics: "Non_Paying", "Paying_4_99" and so on.</summary>
    protected string saleCondition { get; private set; } = "";

    /// <summary>The name in the visit record. It keeps the player's state at the opening.</summary>
    protected string VisitName { get; set; } = "";

    /// <summary>The popup came by itself, not through the map's button.</summary>
    protected abstract bool IsFromPopup { get; }

    /// <summary>Shows some or all of the tier's products.</summary>
    protected abstract void SetShopData(IReadOnlyList<SkuData> products);

    protected override void OnFirstFrame()
    {
        var payers = Paying_NonPayingMangaer.instance;
        payers.GetHighestPurchasedSkuPrice(isPurchase: false);
        var products = payers.GetNextHighestSku();
        saleCondition = payers.isPayingUser
            ? "Paying_" + payers.HighestNextAmount.ToString("0.##", CultureInfo.InvariantCulture).Replace('.', '_')
            : nameof(ThemeSaleConditions.Non_Paying);
        VisitName = payers.isPayingUser ? "ThemeSale Paying" : "ThemeSale NonPaying";
        UserProfile.instance?.UpdateShopOpenCount();
        if (World.Preferences.GetInt(saleCondition) == 0)
            DataBaseManager.instance.CheckThemeSaleConditionsTable(saleCondition);
        SetShopData(products);
    }

    protected override void OnSold(SkuData product) => _purchaseType = product.IsBundle ? PurchaseType.Bundle : PurchaseType.Coins;

    protected override void OnClosed()
    {
        RecordVisit(lastScreen, VisitName);
        DataBaseManager.instance.UpdateThemeSaleConditionalUsersData(saleCondition, _purchaseType, IsFromPopup);
    }
}
