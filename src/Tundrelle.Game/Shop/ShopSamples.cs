using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Shop.Sales.Dated;
using Tundrelle.Game.Shop.ServerOffers;
using Tundrelle.Game.Shop.Windows;

namespace Tundrelle.Game.Shop;

/// <summary>Puts products into a template of the shop that is shown alone.</summary>
internal static class ShopSamples
{
    public static void Fill(SceneObject template)
    {
        if (template.GetBelow<ProductView>(alsoInactive: true) is null)
            return;
        var catalogue = InAppDataManager.instance;
        var bundle = catalogue.GetSkuDataForKey(InAppDataManager.IdOf("spuserofferbundle15"))!;
        var coins = catalogue.GetSkuDataForKey(InAppDataManager.IdOf("spuseroffercoin15"))!;
        if (template.Get<SingleDaySaleScreen>() is not null)
        {
            // The part that all dated sales share names none of them.
            var kind = Enum.TryParse(template.Name.Split('_')[0], out RunnungSale named) ? named : RunnungSale.Spring;
            SingleDaySaleController.instance.Begin(new(1, kind, StoredTime.LocalNow, StoredTime.LocalNow.AddDays(2)));
        }
        template.Get<PurchaseSuccess>()?.Celebrate(coins);
        template.Get<OfferScreen>()?.Show(bundle);
        template.Get<IAPSupportScreen>()?.Show(bundle);
        if (template.Get<NewShopScreen>() is { } shop)
        {
            shop.BundleRow.Show(bundle);
            shop.CoinRow.Show(coins);
        }
    }
}
