using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Products;

/// <summary>The price tag: a buy button's product and its price.</summary>
public sealed class StoreSKU : Component
{
    public Label Price { get; set; } = null!;

    /// <summary>The struck-out price.</summary>
    public Label OldPrice { get; set; } = null!;

    public string sku { get; private set; } = "";

    public void Show(SkuData product)
    {
        sku = product.sku;
        Price.Text = product.price;
        ShowOldPrice(product.price);
    }

    /// <summary>Shows a struck-out price, unless it is the price itself. The practice store shows no dollar sign.</summary>
    public void ShowOldPrice(string price)
    {
        if (InAppDataManager.IsPractice)
            price = price.Replace("$", "", StringComparison.Ordinal);
        OldPrice.Text = price;
        OldPrice.Object.Active = price != Price.Text;
    }
}
