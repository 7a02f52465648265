using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.Interstitials;

/// <summary>Counts the level attempts between two interstitials. It is not saved.</summary>
public sealed class AdsAttemptCounter
{
    /// <summary>Beyond this level, the first result of a later session may bring an interstitial.</summary>
    private const int LastEarlyLevel = 30;

    private bool _isAdDue;
    private int _attempts;

    private static int AttemptCountToShowAd => FirebaseController.remoteConfig.ads_frequency_attempt;

    public void IncreaseAttemptCount() => _attempts++;

    public void ResetAttemptCount() => _attempts = 0;

    public void SetAttemptCountToShow() => _attempts = AttemptCountToShowAd;

    /// <summary>Whether an interstitial is due. Asking also clears the trigger that the start of a session has set.</summary>
    public bool DoDisplayAd()
    {
        bool isDue = _isAdDue || _attempts >= AttemptCountToShowAd;
        _isAdDue = false;
        return isDue;
    }

    public void OnSessionUpdate(int sessionCount)
    {
        if (sessionCount > 1 && UserProfile.lastUnlokedLevel > LastEarlyLevel)
            (_isAdDue, _attempts) = (true, 0);
    }
}
