using System.Globalization;

namespace Tundrelle.Game.Profile;

// The period of infinite lives is stored in preferences, as Unix seconds.
public sealed partial class UserProfile
{
    private const string InfiniteLivesEndKey = "InfinteEnergyEndTimer";
    private const string InfiniteLivesStateKey = "InfinteEnergyTimerState";
    private const string InfiniteLivesRunning = "started";

    /// <summary>The start and pause stamps are dated back by this many seconds.</summary>
    private const int InfiniteLivesLead = 10;

    private sealed partial class Shared
    {
        public Action? InfiniteLivesGranted;
    }

    /// <summary>A period of infinite lives was started or extended: the lives are to be refilled and the countdown shown.</summary>
    public static event Action? OnInfiniteLivesGranted
    {
        add => Static.InfiniteLivesGranted += value;
        remove => Static.InfiniteLivesGranted -= value;
    }

    /// <summary>Starts a period of infinite lives, or extends the running one from its end.</summary>
    public void InFinteLife(long seconds)
    {
        var preferences = World.Preferences;
        long now = (long)(World.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        if (!long.TryParse(preferences.GetString(InfiniteLivesEndKey), CultureInfo.InvariantCulture, out long end)
            || end < now || preferences.GetString(InfiniteLivesStateKey) != InfiniteLivesRunning)
        {
            Stamp("InfinteEnergyStartTimer", now - InfiniteLivesLead);
            end = now;
        }
        Stamp(InfiniteLivesEndKey, end + seconds);
        Stamp("InfinteEnergyPauseTimer", now - InfiniteLivesLead);
        preferences.SetString(InfiniteLivesStateKey, InfiniteLivesRunning);
        Static.InfiniteLivesGranted?.Invoke();

        void Stamp(string key, long time) => preferences.SetString(key, time.ToString(CultureInfo.InvariantCulture));
    }
}
