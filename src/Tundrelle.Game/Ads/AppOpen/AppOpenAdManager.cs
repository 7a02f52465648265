using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;

namespace Tundrelle.Game.Ads.AppOpen;

/// <summary>Shows an advert over the loading scene, on the launches that the remote pattern names.</summary>
public sealed class AppOpenAdManager
{
    private const string Launches = "OpenAdsSession";

    private static readonly AdRules s_rules = new(AdKind.AppOpen, "adUnitId_appOpen", "tundrelle/app-open")
    {
        Lifetime = static () => TimeSpan.FromHours(4),
    };

    /// <summary>What happened before analytics had started.</summary>
    private readonly List<string> _unreported = [];

    private readonly HashSet<string> _happened = [];
    private bool _takesReports;

    public static AppOpenAdManager Instance => World.Current.Shared<AppOpenAdManager>();

    private static bool IsEnabled
        => FirebaseController.remoteConfig.openads_enable == 1 && !InAppDataManager.AreAdsRemoved && GDPRController.instance.IsConsentTaken;

    private AdSlot Slot => field ??= CreateSlot();

    /// <param name="pattern">The launches that qualify, then the step by which they go on; "3,5,2" means 3, 5, 7, 9 and so on.</param>
    public static bool Qualifies(int launch, string pattern)
    {
        if (RemoteConfig.Numbers(pattern) is not [.., int lastListed, int step] numbers)
            return false;
        return launch > lastListed ? step != 0 && (launch - lastListed) % step == 0 : numbers.SkipLast(1).Contains(launch);
    }

    /// <summary>Counts the launch and asks for an advert if it qualifies.</summary>
    /// <returns>Seconds that the loading scene waits for the advert.</returns>
    public float OnLaunch()
    {
        var remote = FirebaseController.remoteConfig;
        if (!IsEnabled || !Qualifies(World.Current.Preferences.AddInt(Launches), remote.openads_frequency) || !AdClient.IsOnline)
            return 0;
        if (!Slot.Show())
            Slot.Load();
        return remote.openads_extraloading_time;
    }

    /// <summary>Analytics has started, which is always after the loading scene.</summary>
    public void BeginReports()
    {
        _takesReports = true;
        _unreported.ForEach(FirebaseController.analytics.LogEventWithoutParameters);
        _unreported.Clear();
    }

    private AdSlot CreateSlot()
    {
        var slot = AdSlot.Create(s_rules, static () => true);
        slot.Requested += () => ReportOnce("open_ads_requested");
        slot.Loaded += OnLoaded;
        slot.Opened += () => ReportOnce("open_ads_show");
        slot.FailedToLoad += error => slot.World.Log.Warn($"Failed to load the ad. (reason: {error.Message})");
        slot.FailedToShow += error => slot.World.Log.Warn($"Failed to present the ad (reason: {error.Message})");
        return slot;
    }

    /// <summary>An advert that comes too late is not shown, and the next launch gets this launch's number again.</summary>
    private void OnLoaded()
    {
        ReportOnce("open_ads_loaded");
        var world = Slot.World;
        if (world.FindComponent<LoadingScreen_New>() is null)
            world.Preferences.SetInt(Launches, world.Preferences.GetInt(Launches) - 1);
        else if (IsEnabled)
            Slot.Show();
    }

    private void ReportOnce(string name)
    {
        if (!_happened.Add(name))
            return;
        if (_takesReports)
            FirebaseController.analytics.LogEventWithoutParameters(name);
        else
            _unreported.Add(name);
    }
}
