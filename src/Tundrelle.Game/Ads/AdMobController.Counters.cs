using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ads;

public sealed partial class AdMobController
{
    private const string TotalAdsShown = "TotalAdsShown";

    // Videos of this session; counted only for players who have bought something.
    public int rescueAdShownCount { get; private set; }

    public int powerAdShownCount { get; private set; }

    public int lifeAdShownCount { get; private set; }

    public int GetTotalAdsShown() => World.Preferences.GetInt(TotalAdsShown);

    public float GetAvgAdsPerSession() => (float)GetTotalAdsShown() / Math.Max(1, SessionManager.instance.SessionCount);

    private void ResetAdsSessionCount() => rescueAdShownCount = powerAdShownCount = lifeAdShownCount = 0;

    private void UpdateAdShownCount()
    {
        if (UserProfile.instance?.GetTotalInAppCount() > 0)
        {
            rescueAdShownCount += currentAd == AdPlacement.Rescue ? 1 : 0;
            powerAdShownCount += currentAd == AdPlacement.BoostScreen ? 1 : 0;
            lifeAdShownCount += currentAd == AdPlacement.LifeScreen ? 1 : 0;
        }
        World.Preferences.AddInt(TotalAdsShown);
        World.Preferences.SetInt("WatchVideoSession", SessionManager.instance.SessionCount);
    }
}
