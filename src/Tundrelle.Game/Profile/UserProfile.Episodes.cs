using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private int _defaultSplRetryCount;

    private sealed partial class Shared
    {
        public int TotalLevels = 5020;
        public int TotalThemeLevles = 25;
        public string CurrentRunningSpecialTheme = "";
        public string LevelName = "";
        public string EditorLevelType = "";
    }

    /// <summary>The name of the seasonal theme, whose levels a special episode holds.</summary>
    public static string CurrentTheme => "Raguler";

    /// <summary>
    /// The set of special levels that the player is in: the theme of a special episode or the name of a level tournament; empty in
    /// regular play. Whoever opens such levels says so here.
    /// </summary>
    public static string CurrentRunningSpecialTheme
    {
        get => Static.CurrentRunningSpecialTheme;
        set => Static.CurrentRunningSpecialTheme = value;
    }

    /// <summary>The level that a designer has chosen, by number or name, and the ending of its file's name.</summary>
    public static string LevelName
    {
        get => Static.LevelName;
        set => Static.LevelName = value;
    }

    public static string editorLevelType
    {
        get => Static.EditorLevelType;
        set => Static.EditorLevelType = value;
    }

    public static int TotalLevels
    {
        get => Static.TotalLevels;
        set => Static.TotalLevels = value;
    }

    /// <summary>The levels of a special episode.</summary>
    public static int TotalThemeLevles
    {
        get => Static.TotalThemeLevles;
        set => Static.TotalThemeLevles = value;
    }

    /// <summary>The episodes of the map in order; those that come after the release are added.</summary>
    public List<EpisodeLevels> AllEpisodeLastLevelDetails { get; } = [];

    /// <summary>The special variants of levels: after how many failures, by ranges of levels.</summary>
    public IReadOnlyList<SplLevelRetries> slrList { get; private set; } = [];

    /// <param name="levelType">The theme of a special level, or empty.</param>
    /// <returns>0 for a level beyond the last episode.</returns>
    public int GetEpisodeNumberFromLevelNumber(int levelNumber, string levelType)
        => IsSpecial(levelType) ? 1 : AllEpisodeLastLevelDetails.Find(episode => episode.lastLevelNumber >= levelNumber)?.episodeNumber ?? 0;

    /// <summary>Whether the player has failed often enough to get the level's special variant.</summary>
    public bool isSplLevelLoad(int levelNo, int retryCount)
    {
        var range = slrList.FirstOrDefault(range => range.min <= levelNo && levelNo <= range.max);
        return retryCount >= (range?.retries ?? _defaultSplRetryCount);
    }

    /// <summary>Reads the ranges again after the cloud has sent new ones.</summary>
    public void SetSPLRetryData()
    {
        slrList = SplLevelRetries.ReadList(World.Preferences.GetString("spl_level_retries", Constants.defaultSplLevelRetries));
        _defaultSplRetryCount = slrList.Count > 0 ? slrList[^1].retries : 0;
    }

    private void ReadEpisodes()
    {
        if (World.Content.Files.Parsed("EpisodeLastLevels", EpisodeLevels.ReadTable) is not { Count: > 0 } episodes)
            return;
        AllEpisodeLastLevelDetails.AddRange(episodes);
        TotalLevels = episodes[^1].lastLevelNumber;
    }

    /// <summary>Designers play all levels as regular ones.</summary>
    private static bool IsSpecial(string levelType) => levelType.Length > 0 && !GameMode.withCreator;
}
