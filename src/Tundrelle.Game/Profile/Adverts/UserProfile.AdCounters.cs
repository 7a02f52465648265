using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const string VideosSeen = "TotalAdsSeen";
    private const string RescueVideosSeen = "TotalRescueAds";
    private const string OtherVideosSeen = "TotalRewardedOtherAds";

    /// <summary>Videos per session are reported as the highest of these that they reach.</summary>
    private static readonly int[] s_videoAverages = [7, 5, 2];

    /// <summary>Counts a rewarded video that was watched to its end.</summary>
    /// <param name="reset">Clears all video counters instead.</param>
    /// <param name="isRescue">The video was watched for a rescue.</param>
    public void UpdateTotalAdsSeen(bool reset, bool isRescue)
    {
        if (reset)
        {
            foreach (string key in (string[])[VideosSeen, "TotalLevelSkipAds", RescueVideosSeen, OtherVideosSeen])
                World.Preferences.SetInt(key, 0);
            return;
        }
        int average = CountAndReport(VideosSeen, UserProperty.Video_Watcher) / Math.Max(1, SessionManager.instance.SessionCount);
        if (Array.Find(s_videoAverages, least => average >= least) is > 0 and int reached)
            FirebaseController.analytics.SetUserProperty(UserProperty.Adwatcher_AVG, reached);
        if (isRescue)
            CountAndReport(RescueVideosSeen, UserProperty.Rescue_Video_Watcher);
        else
            CountAndReport(OtherVideosSeen, UserProperty.Reward_Video_Watcher);
    }

    [Dormant("no network reports clicks")]
    public void UpdateTotalAdBannerClicked(bool reset) => CountClick("TotalAdBannerClicked", UserProperty.Banner_Ad_Clicker, reset);

    [Dormant("no network reports clicks")]
    public void UpdateTotalInterestitialAdsClicked(bool reset) => CountClick("TotalInterestitialAdsClick", UserProperty.Interstitial_Ad_Clicker, reset);

    private void CountClick(string key, UserProperty property, bool reset)
    {
        if (reset)
            World.Preferences.SetInt(key, 0);
        else
            CountAndReport(key, property);
    }

    private int CountAndReport(string key, UserProperty property)
    {
        int count = World.Preferences.AddInt(key);
        FirebaseController.analytics.SetUserProperty(property, count);
        return count;
    }
}
