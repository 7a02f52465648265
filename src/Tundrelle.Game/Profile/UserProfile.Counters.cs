using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Helpers;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>The booster screen had boosters to offer for the level that is starting.</summary>
    public bool haveUnlockPowerInBoost { get; set; }

    /// <summary>Counts the rescue offers of the session, from 1.</summary>
    public int RescueScreenPerSessionCount { get; set; } = 1;

    /// <summary>Counts the power combos of the session, from 1.</summary>
    public int PowerComboPerSessionCount { get; set; } = 1;

    /// <summary>One counter preference as a percentage of another; 0 when that is negative or the divisor is 0.</summary>
    public int Acc_ParacentCal(string anch, string Chhed)
        => World.Preferences.GetInt(Chhed) is not 0 and int divisor
            ? Math.Max(0, (int)Math.Round(100.0 * World.Preferences.GetInt(anch) / divisor))
            : 0;

    [Dormant("nothing reads the count")]
    public void CheckMaxSessionCount(int currentSession)
        => World.Preferences.SetInt("MaxSessionCount", Math.Max(currentSession, World.Preferences.GetInt("MaxSessionCount")));

    /// <summary>Reports one counter preference as a percentage of another.</summary>
    public static void ReportShare(UserProperty property, string part, string whole)
    {
        if (instance is { } profile)
            ReportAccuracy(property, profile.Acc_ParacentCal(part, whole));
    }

    /// <summary>Adds 1 to the counter <paramref name="whole"/> and reports the new share.</summary>
    public static void CountAndReportShare(UserProperty property, string part, string whole)
    {
        World.Current.Preferences.AddInt(whole);
        ReportShare(property, part, whole);
    }

    /// <summary>Shows testers a counter preference and, line by line, percentages that depend on it. Players see nothing.</summary>
    public static void CallTestToast(string counter, params (string Label, string Part, string Whole)[] shares)
    {
        if (!Constants.AccurcyTesting || instance is not { } profile)
            return;
        var lines = shares.Select(share => $"\n {share.Label} : {profile.Acc_ParacentCal(share.Part, share.Whole)}%");
        TestToast.Show($"{counter} : {profile.World.Preferences.GetInt(counter)}{string.Concat(lines)}");
    }

    /// <summary>Sets one of the ACC_ user properties, unless they are switched off.</summary>
    public static void ReportAccuracy(UserProperty property, int value)
    {
        if (Constants.AccurcyDataPass)
            FirebaseController.analytics.SetUserProperty(property, value);
    }
}
