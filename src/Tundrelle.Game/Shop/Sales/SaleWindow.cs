using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Shop.Sales;

/// <summary>The popup of an offer or a sale. It closes when one of its products is bought, and when the sale ends.</summary>
public abstract class SaleWindow : SellingWindow, IEveryTick
{
    private readonly List<string> _products = [];

    /// <summary>The line between the picture and the items.</summary>
    public Label? txtDescription { get; set; }

    /// <summary>Where the popup was opened from.</summary>
    public string lastScreen { get; set; } = "Episode";

    protected virtual bool HasEnded => false;

    /// <summary>A purchase keeps the input gate closed until its answer, so a sale that it ends does not close the popup early.</summary>
    public void Tick()
    {
        if (HasEnded && IsOnTop && InputController.canInput)
            OnEnded();
    }

    protected static SkuData ProductNamed(string name) => InAppDataManager.instance.GetSkuDataForKey(InAppDataManager.IdOf(name))!;

    /// <summary>Puts the products into the popup's product views, in order.</summary>
    protected void Show(bool withOldPrice, params IEnumerable<SkuData> products)
    {
        foreach (var (view, product) in Object.GetAllBelow<ProductView>().ToList().Zip(products))
        {
            view.Show(product);
            _products.Add(product.sku);
            if (withOldPrice)
                view.Object.GetBelow<StoreSKU>()!.ShowOldPrice(product.actualprice);
        }
    }

    /// <summary>One of the shown products was bought; the popup closes next.</summary>
    protected virtual void OnSold(SkuData product) { }

    protected virtual void OnEnded() => Close();

    protected sealed override void OnPurchased(SkuData product)
    {
        if (!_products.Contains(product.sku))
            return;
        clickedInApp.Add(product.inappdescription);
        OnSold(product);
        Close();
    }
}
