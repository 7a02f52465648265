namespace Tundrelle.Game.Shop.Sales.Dated;

/// <summary>Shows only the child that is named after the running sale, such as "Spring_Content".</summary>
public sealed class SaleContainer : Component, IEveryTick
{
    private RunnungSale? _shown;

    public void Tick()
    {
        var sale = SingleDaySaleController.instance.runnungSale;
        if (sale == _shown)
            return;
        _shown = sale;
        foreach (var child in Object.Children)
            child.Active = child.Name == $"{sale}_Content";
    }
}
