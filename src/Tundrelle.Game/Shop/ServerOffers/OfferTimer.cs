using Tundrelle.Engine.Text;
using Tundrelle.Game.Shop.Offers;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Shows the time that is left of the server offer's running phase in the label of its object.</summary>
public sealed class OfferTimer : Component
{
    protected override void OnEnable()
    {
        TimerController.instance.OfferTimerUpdateEvent += Show;
        Show(TimerController.instance.Text);
    }

    protected override void OnDisable() => Only<TimerController>.Instance?.OfferTimerUpdateEvent -= Show;

    private void Show(string left) => Get<Label>()!.Text = left;
}
