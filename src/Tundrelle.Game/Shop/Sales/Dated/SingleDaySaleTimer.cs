using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Shop.Sales.Dated;

/// <summary>The countdown of the running dated sale.</summary>
public sealed class SingleDaySaleTimer : TimerLabel
{
    protected override TimeSpan Left => SingleDaySaleController.instance.OfferRemainingTime;
}
