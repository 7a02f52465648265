using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>The practice store's question.</summary>
public sealed class PracticeSheet : Sheet
{
    public ProductView Product { get; set; } = null!;

    public Label Price { get; set; } = null!;

    internal static void Ask(SkuData product, Action get, Action cancel)
    {
        var sheet = Open<PracticeSheet>("Screens/PracticeSheet", get, cancel);
        sheet.Product.Show(product);
        if (product.sku == InAppDataManager.RemoveAdsId)
            sheet.Product.Coins!.setTextWithID("txt_removeAds");
        sheet.Price.Text = PracticeStore.PriceOf(product);
    }
}
