using Tundrelle.Game.Ads.House.Trailers;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Cloud;

namespace Tundrelle.Game.Ads.WindowsStore;

/// <summary>Gives the Windows-store edition its own rewarded videos. In other editions none of this starts.</summary>
internal static class WindowsStoreFeature
{
    public static void AddTo(World world)
    {
        if (!StoreEdition.IsWindowsStore)
            return;
        AdClient.Current.Network = new WindowsStoreNetwork(world, new WebViewAds(new DemoWebView(world)));
        DataBaseManager.instance.ConstantReceived += static (name, value) => StaticVideoAdsController.instance.SetValueFromAWS(name, value);
    }
}
