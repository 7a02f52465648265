using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;

namespace Tundrelle.Game.Ads.Network;

/// <summary>A world's connection to the ad network. It passes on the player's current choice about personalised ads with every call.</summary>
public sealed class AdClient
{
    public static AdClient Current => World.Current.Shared<AdClient>();

    public static bool IsOnline => UserProfile.instance?.isInternetAvailable() ?? World.Current.Web.IsReachable;

    /// <summary>1 while personalised ads are off, else 0.</summary>
    public static int npaValue => GDPRController.UserGDPR_Data.ads_personalized_status ? 0 : 1;

    /// <summary>The stand-in, unless another network is set before the first request.</summary>
    public IAdNetwork Network { get => field ??= new DemoNetwork(World.Current); set; }

    public void Initialize(Action done)
    {
        Network.SetConsent(npaValue == 0);
        Network.Initialize(done);
    }

    public void Load(AdKind kind, string unit, Action<IAd?, AdError?> done)
    {
        Network.SetConsent(npaValue == 0);
        Network.Load(kind, unit, new Dictionary<string, string> { ["npa"] = npaValue == 0 ? "0" : "1" }, done);
    }
}
