using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Services;

/// <summary>An answer to the rate prompt that is not a rating. Its value is the number of sessions until the prompt may show again.</summary>
public enum RateRefusal
{
    Later = 3,
    Declined = 10,
    Disliked = 20,
}

/// <summary>Decides whether the game may ask the player for a rating.</summary>
public static class RateUs_Manage
{
    private const string SessionsToWait = "RateUsSessionsToWait";

    /// <summary>There is a store page, and the player has not been sent to it yet.</summary>
    public static bool CanRate => World.Current.Preferences.GetInt(StoredKeys.RateUsDone) == 0 && UserProfile.instance is { RateUsURL.Length: > 0 };

    /// <summary>False without a store address, when the remote switch is off, and for some sessions after a refusal.</summary>
    public static bool IsRateUSFlowEnabled()
    {
        var preferences = World.Current.Preferences;
        return UserProfile.instance is { RateUsURL.Length: > 0 }
            && FirebaseController.remoteConfig.rate_flow_enable == 1
            && preferences.GetInt(SessionManager.StoredCount) >= preferences.GetInt(SessionsToWait);
    }

    /// <summary>Restarts the stored count of sessions, which must reach the refusal's value before the next prompt.</summary>
    public static void Postpone(RateRefusal refusal)
    {
        var preferences = World.Current.Preferences;
        preferences.SetInt(SessionManager.StoredCount, 0);
        preferences.SetInt(SessionsToWait, (int)refusal);
    }
}
