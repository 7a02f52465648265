using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.Interstitials;

/// <summary>Loads an interstitial at the booster screen, and shows it when a result screen closes and the pacing allows one.</summary>
public sealed class AdMobController_Interstitial : Singleton<AdMobController_Interstitial>
{
    private enum Serving
    {
        Never,
        Paced,
        Forced,
    }

    private static readonly AdRules s_rules = new(AdKind.Interstitial, "adUnitId_interstitial", "tundrelle/interstitial")
    {
        CrashKey = "inter_ad",
        StopsForAdBlocker = true,
        ReloadAfterExpiry = 2,
    };

    private AdSlot _slot = null!;
    private bool _isInitialize;
    private double _coolDownEnd;

    public AdsAttemptCounter Attempts { get; } = new();

    /// <summary>The cool-down after the last interstitial is over.</summary>
    public bool ShowAdInInterval => World.RealTime >= _coolDownEnd;

    private static RemoteConfig Remote => FirebaseController.remoteConfig;

    /// <summary>Begins to count attempts and sessions. The player's records must be loaded.</summary>
    public void FollowPlayer()
    {
        Attempts.OnSessionUpdate(SessionManager.instance.SessionCount);
        SessionManager.SessionBegan += Attempts.OnSessionUpdate;
        StackManager.OnScreenStatusUpdatedEvent += OnWindow;
    }

    /// <summary>The network is ready.</summary>
    public void Init()
    {
        _isInitialize = true;
        SessionManager.OnAdsExpireEvent += _slot.Expire;
    }

    public void LoadInterstitialAds() => _slot.LoadAfter(0);

    public void ShowInterstitial(int checkingLevel)
    {
        if (!IsAdAvailable(checkingLevel))
            return;
        Attempts.ResetAttemptCount();
        Log("ads_inter_show");
        _slot.Show();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _slot = AdSlot.Create(s_rules, () => _isInitialize && !InAppDataManager.AreAdsRemoved);
        _slot.Requested += static () => Log("ads_inter_request");
        _slot.Loaded += static () => Log("ads_inter_loaded");
        _slot.Expired += static () => Log("ads_inter_reload");
        _slot.Opened += static () => Log("ads_inter_open");
        _slot.FailedToShow += static _ => FirebaseController.Instance.LogCrashlyticsLogs("admob_inter_failtoshow");
        _slot.FailedToLoad += static error =>
        {
            Log("ads_inter_fail");
            FirebaseController.analytics.LogInterstitialAdsFailInfo(error.Domain, error.Code, error.Message);
        };
        _slot.Closed += () =>
        {
            Log("ads_inter_close");
            _coolDownEnd = World.RealTime + Remote.ab_ads_inter_cap_sec;
        };
    }

    /// <summary>Goes by the windows' names: the level tournaments' windows have the same components, but no interstitials.</summary>
    private void OnWindow(bool isSpawned, string name)
    {
        if (isSpawned && name == "BoostScreen" && UserProfile.CurrentLevel >= NowPlaying.Furthest)
            LoadInterstitialAds();
        if (name is not (nameof(LevelComplete) or nameof(LevelFail)))
            return;
        if (isSpawned)
        {
            Attempts.IncreaseAttemptCount();
            return;
        }
        // "Next" has moved the current level on. The delay lets the return to the map begin first, under the advert.
        int level = UserProfile.CurrentLevel - (name == nameof(LevelComplete) ? 1 : 0);
        Later(0, () => ShowInterstitial(level));
    }

    private bool IsAdAvailable(int level)
    {
        if (InAppDataManager.AreAdsRemoved)
        {
            _slot.Discard();
            return false;
        }
        var serving = DecideServing(level);
        if (serving == Serving.Never)
            return false;
        bool isDue = Attempts.DoDisplayAd();
        bool isAvailable = _slot.IsLoaded && (serving == Serving.Forced || isDue && ShowAdInInterval);
        if (isDue && !isAvailable)
            CountAndLog("total_ads_level_skip");
        return isAvailable;
    }

    private Serving DecideServing(int level)
    {
        int session = SessionManager.instance.SessionCount;
        var serving = Serving.Never;
        if (level > Remote.first_review_lv_no)
        {
            CountAndLog("total_ads_level_attempt");
            if (UserProfile.lastUnlokedLevel > Remote.inter_ads_cap_level && (session > 1 || Remote.show_ad_on_first_session != "false"))
                serving = Serving.Paced;
        }
        else if (Remote.before_first_review_ads_lvls_list.Contains(level))
        {
            Attempts.SetAttemptCountToShow();
            CountAndLog("total_ads_level_fix");
            serving = Serving.Forced;
        }
        bool leadsToReview = session >= World.Preferences.GetInt(StoredKeys.NativeFlowLaunchedSession) + Remote.second_review_session_count
            && level <= Remote.second_review_lv_no && level >= Remote.second_review_lv_no - Remote.lv_to_stop_ads_before_review;
        return leadsToReview ? Serving.Never : serving;
    }

    private void CountAndLog(string name)
    {
        World.Preferences.AddInt($"{name}_CN");
        Log(name);
    }

    private static void Log(string name) => FirebaseController.analytics.LogEventWithoutParameters(name);
}
