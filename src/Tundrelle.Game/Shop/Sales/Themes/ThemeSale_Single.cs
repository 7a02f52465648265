using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Payers;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>The theme sale that opens by itself, with either the coins or the bundle.</summary>
public sealed class ThemeSale_Single : TieredThemeSale
{
    protected override bool IsFromPopup => true;

    protected override void SetShopData(IReadOnlyList<SkuData> products)
    {
        bool isBundle = Paying_NonPayingMangaer.isDisplayResult();
        VisitName += isBundle ? " Bundle" : " Coin";
        Show(withOldPrice: true, products.Last(product => product.IsBundle == isBundle));
    }

    protected override void OnSold(SkuData product)
    {
        base.OnSold(product);
        DataBaseManager.instance.UpdateThemeSaleUserPlatform(saleCondition);
    }
}
