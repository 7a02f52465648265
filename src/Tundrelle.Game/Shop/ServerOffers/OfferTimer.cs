using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>The countdown of the server offer's running phase.</summary>
public sealed class OfferTimer : TimerLabel
{
    protected override TimeSpan Left => TimerController.instance.OfferRemainingTime;
}
