using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;

namespace Tundrelle.Game.Ads.Banners;

/// <summary>The banner unit: requests and holds the one banner. <see cref="BannerAdController"/> decides when it shows.</summary>
public sealed class AdMobController_Banner : Singleton<AdMobController_Banner>
{
    private const float FirstRequestDelay = 0.5f;
    private const float RequestDelay = 0.2f;
    private const float ReconnectionDelay = 2;

    private static readonly AdRules s_rules = new(AdKind.Banner, "adUnitId_banner", "tundrelle/banner")
    {
        CrashKey = "banner_ad",
        RetryDelay = 60,
        MostFailures = 3,
    };

    private AdSlot _slot = null!;
    private bool _isInitialize;

    /// <summary>A banner has arrived. It is hidden until <see cref="ShowBanner"/>.</summary>
    public event Action? Downloaded;

    /// <summary>The held banner's height in canvas units.</summary>
    public float Height => _slot.Ad?.Height ?? 0;

    private bool MayRequest => _isInitialize && !InAppDataManager.AreAdsRemoved && FirebaseController.remoteConfig is { bannerads_enable_inuse: true } remote
        && UserProfile.lastUnlokedLevel >= remote.bannerads_cap_level;

    /// <summary>The network is ready.</summary>
    public void Init()
    {
        _isInitialize = true;
        _slot.LoadAfter(FirstRequestDelay);
        Reconnection.Watch(this, ReconnectionDelay, () =>
        {
            _slot.Failures = 0;
            _slot.Load();
        });
    }

    /// <summary>Whether a banner is held. If none is held or requested, a request follows shortly.</summary>
    public bool isBannerAvaiable()
    {
        if (!AdClient.IsOnline || InAppDataManager.AreAdsRemoved)
            return false;
        if (!_slot.IsLoaded && !_slot.IsRequested && MayRequest)
            _slot.LoadAfter(RequestDelay);
        return _slot.IsLoaded;
    }

    public void ShowBanner() => _slot.Show();

    public void HideBanner() => _slot.Ad?.Hide();

    protected override void OnCreate()
    {
        base.OnCreate();
        _slot = AdSlot.Create(s_rules, () => MayRequest);
        _slot.Loaded += () =>
        {
            FirebaseController.Instance.LogCrashlyticsLogs("admob_banner_loaded");
            Downloaded?.Invoke();
        };
        _slot.FailedToLoad += static error =>
        {
            FirebaseController.Instance.LogCrashlyticsLogs("admob_banner_failtoload");
            FirebaseController.analytics.LogBannerAdsFailInfo(error.Domain, error.Code, error.Message);
        };
    }
}
