namespace Tundrelle.Game.Shop.Sales.Dated;

/// <summary>The countdown of the running dated sale.</summary>
public sealed class SingleDaySaleTimer : SaleTimer
{
    protected override TimeSpan Left => SingleDaySaleController.instance.OfferRemainingTime;
}
