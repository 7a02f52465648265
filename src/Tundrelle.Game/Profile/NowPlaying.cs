using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Profile;

/// <summary>
/// Which levels the player is in: the regular ones, those of the theme episode, or those of a level tournament. It is always exactly one of
/// the three, on the map as well as in a level.
/// </summary>
public static class NowPlaying
{
    private sealed class Shared
    {
        public bool IsThemeEpisode;
        public LevelTournamentRun? Tournament;
    }

    /// <summary>The levels of the scrolling map.</summary>
    public static bool IsRegular => !IsThemeEpisode && !IsTournament;

    /// <summary>The levels of the seasonal theme's episode. It outranks a tournament that was not left.</summary>
    public static bool IsThemeEpisode
    {
        get => State.IsThemeEpisode;
        set => State.IsThemeEpisode = value;
    }

    public static bool IsTournament => Tournament is not null;

    /// <summary>The tournament whose levels these are; null for all others.</summary>
    public static LevelTournamentRun? Tournament
    {
        get => IsThemeEpisode ? null : State.Tournament;
        set => State.Tournament = value;
    }

    /// <summary>Names the records of these levels in the profile: the theme's name, "Level_5" or "Level_10", and "" for regular levels.</summary>
    public static string SetName => IsThemeEpisode ? UserProfile.CurrentTheme : Tournament?.Name ?? "";

    /// <summary>The number of levels.</summary>
    public static int Levels => IsRegular ? UserProfile.TotalLevels : UserProfile.TotalThemeLevles;

    /// <summary>The highest level that the player may play.</summary>
    public static int Furthest => IsRegular ? UserProfile.lastUnlokedLevel : UserProfile.Theme_lastUnlokedLevel;

    /// <summary>The player's record of the current level; null before its first start.</summary>
    public static LevelData? Record => UserProfile.instance?.GetLevelData(UserProfile.CurrentLevel, SetName);

    private static Shared State => World.Current.Shared<Shared>();

    /// <summary>Whether a level gets the hard look. A tournament marks its own.</summary>
    public static bool IsHard(int level) => Tournament?.HardLevels.Contains(level) ?? UserProfile.instance?.IsHardLevel(level) == true;
}
