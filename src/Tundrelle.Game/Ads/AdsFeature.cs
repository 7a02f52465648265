using Tundrelle.Game.Ads.AppOpen;
using Tundrelle.Game.Ads.Banners;
using Tundrelle.Game.Ads.Interstitials;
using Tundrelle.Game.Ads.Rewarded;
using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads;

/// <summary>Connects the adverts to a new game. The network starts with analytics, so never before consent.</summary>
internal static class AdsFeature
{
    public static void AddTo(World world)
    {
        HouseAdsFeature.AddTo(world);
        WindowsStore.WindowsStoreFeature.AddTo(world);
        world.Shared<MenuEvents>().ControllersStarted += static profile =>
        {
            // No advertising id is read from the device.
            profile.GAID = "NA";
            profile.Later(0, AdMobController_Interstitial.instance.FollowPlayer);
            FirebaseController.Instance.WhenInitialised(StartNetwork);
        };
        world.Shared<MenuEvents>().Launching = AppOpenAdManager.Instance.OnLaunch;
        world.Shared<LevelEvents>().MovesToTakeOff = MoveReduction.For;
        AddToCloudProfile(DataBaseManager.instance);
        LevelVideos.AddTo(world);
    }

    private static void StartNetwork()
    {
        AppOpenAdManager.Instance.BeginReports();
        AdMobController.instance.Initialized += AdMobController_Interstitial.instance.Init;
        AdMobController.instance.Initialized += BannerAdController.instance.Init;
        AdMobController.instance.Init();
    }

    private static void AddToCloudProfile(DataBaseManager cloud)
    {
        cloud.ProfileAttributes.Add(static () => new()
        {
            ["ShowAds"] = Constants.isAdMobAdsEnable ? 1 : 0,
            ["TotalAdsShown"] = AdMobController.instance.GetTotalAdsShown(),
            ["AvgAdsPerSession"] = (decimal)AdMobController.instance.GetAvgAdsPerSession(),
        });
        cloud.ProfileMerged += profile =>
        {
            if (Constants.isAdMobAdsEnable)
                cloud.UpdateAdAvailbleUsers();
            if (profile.Int("IsAdEnabledFromServer") == 1)
                cloud.UpdateAdsAffectedUsers();
        };
    }
}
