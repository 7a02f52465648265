using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads;

/// <summary>Connects the adverts to a new game. The network starts with analytics, so never before consent.</summary>
internal static class AdsFeature
{
    public static void AddTo(World world)
    {
        HouseAdsFeature.AddTo(world);
        world.Shared<MenuEvents>().ControllersStarted += static profile =>
        {
            // No advertising id is read from the device.
            profile.GAID = "NA";
            FirebaseController.Instance.WhenInitialised(AdMobController.instance.Init);
        };
    }
}
