using System.Globalization;

namespace Tundrelle.Game.Profile.Lives;

/// <summary>The period of infinite lives. It is stored in preferences, as Unix seconds.</summary>
internal static class InfiniteLives
{
    private const string StateKey = "InfinteEnergyTimerState";
    private const string StartKey = "InfinteEnergyStartTimer";
    private const string PauseKey = "InfinteEnergyPauseTimer";
    private const string EndKey = "InfinteEnergyEndTimer";
    private const string Running = "started";

    /// <summary>The start and pause stamps are backdated by this many seconds, to forgive small corrections of the clock.</summary>
    private const int Lead = 10;

    /// <summary>The preferences that hold the period.</summary>
    public static IReadOnlyList<string> Keys { get; } = [StateKey, StartKey, PauseKey, EndKey];

    /// <summary>Starts a period, or extends the running one from its end.</summary>
    public static void Extend(World world, long seconds)
    {
        long now = GetCurrentTimeStamp(world);
        long end = Read(world, EndKey);
        if (end < now || !IsStarted(world))
        {
            Write(world, StartKey, now - Lead);
            end = now;
        }
        Write(world, EndKey, end + seconds);
        world.Preferences.SetString(StateKey, Running);
        NotePause(world);
    }

    /// <summary>Null when no period runs. Ends a period that is over, or whose clock was set back before the last pause.</summary>
    public static long? SecondsLeft(World world)
    {
        if (!IsStarted(world))
            return null;
        long now = GetCurrentTimeStamp(world);
        long end = Read(world, EndKey);
        if (now >= Read(world, PauseKey) && end >= now)
            return end - now;
        world.Preferences.SetString(StateKey, "ended");
        return null;
    }

    public static void NotePause(World world)
    {
        if (IsStarted(world))
            Write(world, PauseKey, GetCurrentTimeStamp(world) - Lead);
    }

    private static bool IsStarted(World world) => world.Preferences.GetString(StateKey) == Running;

    private static long GetCurrentTimeStamp(World world) => world.UtcNow.ToUnixSeconds();

    private static long Read(World world, string key)
        => long.TryParse(world.Preferences.GetString(key), CultureInfo.InvariantCulture, out long time) ? time : 0;

    private static void Write(World world, string key, long time) => world.Preferences.SetString(key, time.ToString(CultureInfo.InvariantCulture));
}
