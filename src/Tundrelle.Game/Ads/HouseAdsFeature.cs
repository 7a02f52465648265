using Tundrelle.Game.Ads.House;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads;

/// <summary>Adds the promotion of the maker's other games, if the settings or the demo switch it on.</summary>
internal static class HouseAdsFeature
{
    /// <summary>Lists and pictures will be requested from a web server.</summary>
    public static bool UsesWebFolder => HouseAdSettings.LinkPrefix is not null && HouseAdSettings.Address is not null;

    public static void AddTo(World world)
    {
        FollowInstalledGames();
        if (!HouseAdSettings.IsOn)
            return;
        UserProfile.Loaded += static () => SpotAdController.instance.Loading += CrossPromotionBannerManager.instance.Load;

        var (map, popups) = (world.Shared<MapEvents>(), new HouseAdPopups());
        SessionManager.SessionBegan += _ => popups.SessionReset_spotad = true;
        StackManager.OnScreenStatusUpdatedEvent += popups.OnWindow;
        map.RefillDeclined += popups.OnRefillDeclined;
        map.PopupSources.Add(popups.QueueOnMap);
        map.SideButtons.Add(new(MapSide.Left, "SpotAd-Container", "Parts/HouseAds/MapButton", static () => SpotAdController.instance.IsSpotAdShow));
    }

    private static void FollowInstalledGames()
    {
        var (cloud, installed) = (DataBaseManager.instance, InstalledGames.instance);
        installed.CheckIfOtherGameInstalled(updateStatus: false);
        cloud.SyncCompleted += () => installed.CheckIfOtherGameInstalled(updateStatus: true);
        cloud.ProfileMerged += installed.Merge;
        cloud.ProfileAttributes.Add(installed.ToRow);
    }
}
