using Tundrelle.Game.Shop.Sales;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>The countdown of the server offer's running phase.</summary>
public sealed class OfferTimer : SaleTimer
{
    protected override TimeSpan Left => TimerController.instance.OfferRemainingTime;
}
