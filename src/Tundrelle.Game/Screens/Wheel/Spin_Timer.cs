using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>The cooldown after a free wheel. While it runs, every wheel costs coins or a video.</summary>
public static class Spin_Timer
{
    private const string EndKey = "PaidSpinEndTime";

    private const int MostHours = 100_000;

    /// <summary>Reading it repairs the stored end: one that is past or unreadable is deleted, one that is too far ahead is cut back.</summary>
    public static Countdown Cooldown
    {
        get
        {
            var stored = Countdown.Load(EndKey);
            if (stored.Left > Length)
                StartSpinTimer();
            else if (stored.IsOver)
                World.Current.Preferences.Delete(EndKey);
            return Countdown.Load(EndKey);
        }
    }

    public static bool IsSpinFree => Cooldown.IsOver;

    private static TimeSpan Length => TimeSpan.FromHours(Math.Clamp(FirebaseController.remoteConfig.spin_timer, 0, MostHours));

    public static void StartSpinTimer() => Countdown.In(Length).Save(EndKey);
}
