using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Shop.Sales.Themes;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Queues the teaser and the popup of the server offer on the map.</summary>
internal static class OfferPopups
{
    private static OfferController Offer => OfferController.instance;

    /// <summary>Opens the window of the running phase. Does nothing unless the map is the top window.</summary>
    public static void OnOfferClick(bool isOfferClicked)
    {
        if (EpisodeScreenManager.instance?.IsOnTop != true)
            return;
        if (!Offer.isOfferCountDownStarted)
        {
            DisplayOfferPopup(isOfferClicked);
            return;
        }
        var teaser = PopupQueue.Window(PreviousOfferScreen.WindowName, PopupPriority.Sale, window => window.Get<PreviousOfferScreen>()!.isPopupClicked = isOfferClicked);
        EpisodeScreenManager.AddDetailsInPopupList(teaser.OnlyIf(static () => Offer.isOfferCountDownStarted));
    }

    /// <summary>The popup waits while the map is hidden. The limits apply only to one that the player did not ask for.</summary>
    public static void DisplayOfferPopup(bool isPopupClicked)
    {
        if (!IsDue())
            return;
        World.Current.Shared<ThemeSales>().DisplayEpisodePopup = false;
        var popup = PopupQueue.Window(OfferScreen.WindowName, PopupPriority.Sale, window => window.Get<OfferScreen>()!.isPopupClicked = isPopupClicked);
        EpisodeScreenManager.AddDetailsInPopupList(popup.OnlyIf(IsDue));

        bool IsDue() => isPopupClicked ? Offer.isOfferAvailable : Offer.IsPopupDue;
    }
}
