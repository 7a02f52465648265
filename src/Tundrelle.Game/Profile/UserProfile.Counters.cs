using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>One counter preference as a percentage of another; 0 when that is negative or the divisor is 0.</summary>
    public int Acc_ParacentCal(string anch, string Chhed)
        => World.Preferences.GetInt(Chhed) is not 0 and int divisor
            ? Math.Max(0, (int)Math.Round(100.0 * World.Preferences.GetInt(anch) / divisor))
            : 0;

    public void CheckMaxSessionCount(int currentSession)
        => World.Preferences.SetInt("MaxSessionCount", Math.Max(currentSession, World.Preferences.GetInt("MaxSessionCount")));

    /// <summary>Sets one of the ACC_ user properties, unless they are switched off.</summary>
    public static void ReportAccuracy(UserProperty property, int value)
    {
        if (Constants.AccurcyDataPass)
            FirebaseController.analytics.SetUserProperty(property, value);
    }
}
