using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Ui.Forms;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>The practice store's question.</summary>
public sealed class PracticeSheet : Sheet
{
    public Image Picture { get; set; } = null!;

    public Label Description { get; set; } = null!;

    public Label Price { get; set; } = null!;

    internal static void Ask(SkuData product, Action get, Action cancel)
    {
        var sheet = Open<PracticeSheet>("Screens/PracticeSheet", get, cancel);
        sheet.Picture.PictureName = ProductPictures.Of(product);
        sheet.Description.Text = product.inappdescription;
        sheet.Price.Text = PracticeStore.PriceOf(product);
    }
}
