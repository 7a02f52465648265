using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>The rules and reports of the two rewarded units.</summary>
internal static class RewardedUnits
{
    private const string Requests = StoredKeys.AdVideoRequestCount;
    private const string Loads = StoredKeys.AdVideoLoadCount;
    private const string Shows = StoredKeys.AdVideoShownCount;

    private static readonly AdRules s_main = new(AdKind.Rewarded, "adUnitId_rescue", "tundrelle/rewarded")
    {
        CrashKey = "video_ad",
        StopsForAdBlocker = true,
        Lifetime = static () => TimeSpan.FromMinutes(FirebaseController.remoteConfig.video_ads_expire_time),
        ReloadAfterExpiry = 1,
        OutcomeDelay = 0.3f,
        ReloadAfterOutcome = 1,
    };

    private static readonly AdRules s_boost = new(AdKind.Rewarded, "adUnitId_boost", "tundrelle/rewarded-boost")
    {
        CrashKey = "video_ad_b",
        RetryDelay = 60,
        MostFailures = 5,
        OutcomeDelay = 0.2f,
        ReloadAfterOutcome = 2,
    };

    /// <summary>The unit that serves every placement.</summary>
    public static AdSlot CreateMain(Func<bool> mayLoad)
    {
        var slot = AdSlot.Create(s_main, mayLoad);
        var analytics = FirebaseController.analytics;
        slot.Requested += () =>
        {
            analytics.LogEventWithoutParameters("ads_video_request");
            UserProfile.CountAndReportShare(UserProperty.ACC_AdVideoLoadP, Loads, Requests);
            UserProfile.CallTestToast(Requests, ("AdVideoLoadP", Loads, Requests));
        };
        slot.Loaded += () =>
        {
            analytics.LogEventWithoutParameters("ads_video_loaded");
            slot.World.Preferences.AddInt(Loads);
            UserProfile.ReportShare(UserProperty.ACC_AdVideoLoadP, Loads, Requests);
            UserProfile.CallTestToast(Loads, ("AdVideoLoadP", Loads, Requests));
        };
        slot.FailedToLoad += error => analytics.LogVideoAdsFailInfo(error.Domain, error.Code, error.Message, 1);
        slot.Expired += () => analytics.LogEventWithoutParameters("ads_video_reload");
        slot.Closed += () => analytics.LogEventWithoutParameters("ads_video_closed");
        slot.FailedToShow += _ => analytics.LogEventWithoutParameters("ads_video_failtoshow");
        slot.Decided += isRewarded => analytics.LogEventWithoutParameters(isRewarded ? "ads_video_rewarded" : "ads_video_cancel");
        return slot;
    }

    /// <summary>The unit that is reserved for the booster screens.</summary>
    public static AdSlot CreateBoost(Func<bool> mayLoad)
    {
        var slot = AdSlot.Create(s_boost, mayLoad);
        slot.Loaded += static () => LogBoost("loaded");
        slot.FailedToLoad += static error =>
        {
            LogBoost("failtoload");
            FirebaseController.analytics.LogVideoAdsFailInfo(error.Domain, error.Code, error.Message, 2);
        };
        slot.Rewarded += static () => LogBoost("rewarded");
        slot.Closed += static () => LogBoost("close");
        slot.Decided += static isRewarded =>
        {
            if (isRewarded)
                FirebaseController.analytics.Firebase_SetuserAdwatchCount(true);
        };
        return slot;
    }

    public static void ReportMainShow()
    {
        var preferences = World.Current.Preferences;
        FirebaseController.analytics.LogEventWithoutParameters("ads_video_show");
        preferences.AddInt(Shows);
        UserProfile.ReportAccuracy(UserProperty.ACC_AdVideoShowCount, preferences.GetInt(Shows));
        UserProfile.CallTestToast(Shows);
    }

    public static void ReportBoostShow() => LogBoost("show");

    private static void LogBoost(string what) => FirebaseController.Instance.LogCrashlyticsLogs($"admob_boostvideo_{what}");
}
