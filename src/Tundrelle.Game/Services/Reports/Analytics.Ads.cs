using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Services;

public sealed partial class Analytics
{
    /// <summary>The videos watched in each session of the present window, joined by ",".</summary>
    private const string WatchCounts = "fbase_AdWatchers";

    /// <summary>The session to which the last count belongs.</summary>
    private const string WatchSession = "fbase_AdSessionCount";

    private const string WatchWindowEnd = "fbase_AdWindowEnd";
    private const int WatchWindowDays = 14;

    public void Watch_video_popup_display(int levelnumber) => LogEvent("a0_watchvideo_gameplay_popup", LevelName(levelnumber));

    public void Watch_video_popup_claim(int levelnumber, string powername)
        => LogEvent("a0_watchvideo_gameplay_claim", LevelName(levelnumber), ("item_name", powername));

    public void Log_WatchVideoLocations(string location) => LogEvent("a0_watch_video_location", ("Location", location));

    /// <summary>Reports a video that could not be had. Flag 1 stands for the rescue's ad unit, any other for the booster screen's.</summary>
    public void LogVideoAdsFailInfo(string domain, int code, string message, int flag)
        => LogAdFailure(flag == 1 ? "adfailinfo_video" : "boost_adfailinfo_video", domain, code, message);

    public void LogBannerAdsFailInfo(string domain, int code, string message) => LogAdFailure("adfailinfo_banner", domain, code, message);

    public void LogInterstitialAdsFailInfo(string domain, int code, string message) => LogAdFailure("adfailinfo_interstitial", domain, code, message);

    /// <summary>
    /// Counts the present session and, if asked, a watched video in it. Reports the videos per session of the present
    /// 14-day window. The counts are kept even while reports are dropped.
    /// </summary>
    public void Firebase_SetuserAdwatchCount(bool DoIncreaseAdwatchValue)
    {
        if (Countdown.Load(WatchWindowEnd).IsOver)
        {
            Countdown.In(TimeSpan.FromDays(WatchWindowDays)).Save(WatchWindowEnd);
            Preferences.Delete(WatchCounts);
        }
        var counts = RemoteConfig.Numbers(Preferences.GetString(WatchCounts));
        int session = SessionManager.instance.SessionCount;
        if (counts.Count == 0 || session != Preferences.GetInt(WatchSession))
            counts.Add(0);
        if (DoIncreaseAdwatchValue)
            counts[^1]++;
        Preferences.SetString(WatchCounts, string.Join(',', counts));
        Preferences.SetInt(WatchSession, session);
        SetUserProperty(UserProperty.AdWatcher, (int)Math.Round(counts.Average()));
    }

    private void LogAdFailure(string name, string domain, int code, string message)
        => LogEvent(name, ("domain", domain), ("code", code), ("message", message));
}
