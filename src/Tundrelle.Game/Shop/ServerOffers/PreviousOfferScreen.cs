using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>The teaser that counts down to the start of the server offer.</summary>
public sealed class PreviousOfferScreen : Popup, IWindowClosed
{
    public const string WindowName = "PreviousOfferScreen";

    /// <summary>The player opened it with the map's button.</summary>
    public bool isPopupClicked { get; set; }

    [Bound]
    public void OnClosePressed() => Answer(Close);

    public void OnWindowClosed()
    {
        if (isPopupClicked)
            OfferSchedule.instance.RecordTeaserClick();
    }

    protected override void OnFirstFrame() => Object.PlaySound("BoxVibrateSound");

    protected override void OnEnable() => OfferController.instance.OnOfferCountDownCompleted += Close;

    protected override void OnDisable() => OfferController.instance.OnOfferCountDownCompleted -= Close;
}
