using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Shop.Sales.Themes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>The map's side button of the server offer: it opens the teaser during the countdown, and then the offer.</summary>
public sealed class OfferButton : Component
{
    public Label Caption { get; set; } = null!;

    private static OfferController Offer => OfferController.instance;

    [Bound]
    public void OnOfferButtonPressed() => GameUIController.instance.AnswerTap(this, static () => OnOfferClick(isOfferClicked: true));

    /// <summary>Does nothing unless the map is the top window.</summary>
    internal static void OnOfferClick(bool isOfferClicked)
    {
        if (EpisodeScreenManager.instance?.IsOnTop != true)
            return;
        if (!Offer.isOfferCountDownStarted)
        {
            DisplayOfferPopup(isOfferClicked);
            return;
        }
        Queue(PreviousOfferScreen.WindowName, static () => Offer.isOfferCountDownStarted, window => window.Get<PreviousOfferScreen>()!.isPopupClicked = isOfferClicked);
    }

    /// <summary>Queues the offer on the map, where it waits while the map is hidden. The limits hold only for a popup that nobody asked for.</summary>
    internal static void DisplayOfferPopup(bool isPopupClicked)
    {
        if (IsDue())
            World.Current.Shared<ThemeSales>().DisplayEpisodePopup = false;
        Queue(OfferScreen.WindowName, IsDue, window => window.Get<OfferScreen>()!.isPopupClicked = isPopupClicked);

        bool IsDue() => isPopupClicked ? Offer.isOfferAvailable : Offer.IsPopupDue;
    }

    protected override void OnEnable() => Offer.ShowTitle(Caption);

    /// <param name="isDue">Asked again at the entry's turn, because the phase may have ended by then.</param>
    private static void Queue(string name, Func<bool> isDue, Action<SceneObject> fill)
    {
        var popup = PopupQueue.Window(name, PopupPriority.Sale, fill);
        if (isDue())
            EpisodeScreenManager.AddDetailsInPopupList(popup with { run = () => isDue() ? popup.run() : null });
    }
}
