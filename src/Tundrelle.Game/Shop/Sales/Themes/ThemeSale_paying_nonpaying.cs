using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>The theme sale behind the map's button, with the coins and the bundle side by side.</summary>
public sealed class ThemeSale_paying_nonpaying : TieredThemeSale
{
    protected override bool IsFromPopup => false;

    protected override void SetShopData(IReadOnlyList<SkuData> products) => Show(withOldPrice: false, products.OrderBy(static product => product.IsBundle));

    protected override void OnPurchaseFailed()
    {
        Close();
        base.OnPurchaseFailed();
    }
}
