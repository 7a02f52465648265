using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Connects the server offer to the cloud, the coin shop, the map and the result of a lost level.</summary>
internal static class ServerOfferFeature
{
    public static void AddTo(World world)
    {
        var (cloud, offer) = (DataBaseManager.instance, OfferController.instance);
        cloud.ProfileAttributes.Add(static () => OfferSchedule.instance.WriteProfile());
        cloud.ProfileMerged += static profile => OfferSchedule.instance.MergeProfile(profile);
        cloud.PurchaseHistoryLoaded += static () => OfferSchedule.instance.CheckForOffer();
        SessionManager.SessionBegan += _ => offer.ResetPopupShowCount();
        UserProfile.OnPurchaseGranted += product =>
        {
            if (OfferController.IsOfferProduct(product))
                offer.UpdateOfferPurchaseCount();
        };

        world.Shared<ShopEvents>().ServerOffer = offer;
        world.Shared<MapEvents>().SideButtons.Add(new(MapSide.Left, "btn-offer", "Parts/ServerOffer/OfferButton",
            () => (offer.isOfferCountDownStarted || offer.isOfferAvailable) && !UserProfile.ThemeAvailble));
        offer.OnOfferCountDownStarted += static () => OfferPopups.OnOfferClick(isOfferClicked: false);
        offer.OnOfferStarted += static () => OfferPopups.DisplayOfferPopup(isPopupClicked: false);
        StackManager.OnScreenStatusUpdatedEvent += AddBanner;
    }

    private static void AddBanner(bool isSpawned, string screenName)
    {
        if (!isSpawned || screenName != nameof(LevelFail) || !OfferController.instance.isOfferAvailable)
            return;
        if (World.Current.Find(screenName) is { } result && result.GetBelow<OfferScreen>() is null)
            World.Current.Spawn("Prefabs/UIScreeens/OfferScreen-LevelComplete", result).FollowLanguage();
    }
}
