using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Profile;

// Levels outside the regular map belong to a named set: the theme of a special episode, or a level tournament.
public sealed partial class UserProfile
{
    /// <summary>The special episode opens once the last unlocked level is above this.</summary>
    public const int UnlockLevelForTheme = 10;

    private string _loadedTheme = CurrentTheme;

    private sealed partial class Shared
    {
        public List<LevelData>? ThemeLevelDetails;
        public int ThemeLastUnlockedLevel;
        public string? CurrentTheme;
        public bool? ThemeAvailable;
        public int? TotalThemeLevels;
    }

    /// <summary>The name of the seasonal theme and of its episode's set; a setting.</summary>
    public static string CurrentTheme
    {
        get => Static.CurrentTheme ??= KeyManager.Instance.GetFieldValue_string(nameof(CurrentTheme), GameMode.IsDemo ? "Halloween" : "Raguler");
        set => Static.CurrentTheme = value;
    }

    /// <summary>Whether screens and sounds use their seasonal variants; a setting.</summary>
    public static bool ThemeAvailble
    {
        get => Static.ThemeAvailable ??= KeyManager.Instance.GetFieldValue_bool(nameof(ThemeAvailble), GameMode.IsDemo);
        set => Static.ThemeAvailable = value;
    }

    /// <summary>A theme with an episode and sales of its own is on. Easter has neither.</summary>
    public static bool IsThemeInSeason => ThemeAvailble && !CurrentTheme.Contains("Easter", StringComparison.Ordinal);

    /// <inheritdoc cref="NowPlaying.SetName"/>
    [Dormant("NowPlaying.SetName tells it")]
    public static string CurrentRunningSpecialTheme => NowPlaying.SetName;

    /// <summary>The records of the set that was loaded last, sorted by number.</summary>
    public static List<LevelData>? ThemelevelDetails
    {
        get => Static.ThemeLevelDetails;
        private set => Static.ThemeLevelDetails = value;
    }

    /// <summary>The highest playable level of the loaded set.</summary>
    public static int Theme_lastUnlokedLevel
    {
        get => Static.ThemeLastUnlockedLevel;
        set => Static.ThemeLastUnlockedLevel = value;
    }

    /// <summary>The number of levels of the loaded set.</summary>
    public static int TotalThemeLevles
    {
        get => Static.TotalThemeLevels ?? (CurrentTheme.Contains("Valentine", StringComparison.Ordinal) ? 30 : 25);
        set => Static.TotalThemeLevels = value;
    }

    /// <summary>Loads the records and the length of the seasonal theme, in place of those of a tournament.</summary>
    public void LoadSeasonalTheme()
    {
        Static.TotalThemeLevels = null;
        GetThemeLevelDetails(CurrentTheme);
    }

    /// <summary>Loads a set into <see cref="ThemelevelDetails"/>. A new set gets its level 1.</summary>
    public void GetThemeLevelDetails(string theme)
        => LoadTheme(theme, AbsentFields with { FB_Id = SocialAccount.MeId, RemainingObjectives = "0_0" });

    /// <summary>The highest unlocked level of the set among the loaded records; at least 1.</summary>
    [Dormant("Theme_lastUnlokedLevel tells it for the loaded set")]
    public int GetThemeLastLevel(string theme)
        => ThemelevelDetails?.FindLast(level => level.Theme == theme && level.status == 1)?.LevelNo ?? 1;

    /// <summary>Gives every level of the loaded set below its highest record a record.</summary>
    public void UpdateThemeLevelXmlIfNeeded(bool doSaveXML) => FillGaps(_loadedTheme, TotalThemeLevles, doSaveXML);

    /// <summary>Removes the stored records of these sets. Those that are loaded stay until the next load.</summary>
    public void DeleteThemeLevels(params string[] themes)
    {
        if (Theme_xdoc_levelData.Entries.RemoveAll(entry => entry.Name == LevelElement.Name && themes.Contains(entry["Theme"])) > 0)
            Theme_xdoc_levelData.Save();
    }

    /// <summary>
    /// Keeps only the stored special sets of the other people who play on this device, as no server has them. Call it once the
    /// world has ended.
    /// </summary>
    /// <returns>The names of the files that have to stay for them, and their ids; none when nobody else has played.</returns>
    internal static (IReadOnlyList<string> Files, IReadOnlyList<string> Owners) EraseOwnThemes(IStore store)
    {
        string[] files = [ThemeLevelFile, PlayerDocument.CopyOf(ThemeLevelFile)];
        var stored = files.Select(name => PlayerDocument.Read(store, name)).FirstOrDefault(static content => content is not null);
        if (stored?.Entries.Where(static entry => entry[AwayKey] is not (null or "")).ToList() is not { Count: > 0 } others)
            return ([], []);
        byte[] bytes = DataEncryptor.Encrypt((stored with { Entries = others }).Write());
        foreach (string name in files)
            store.Write(name, bytes);
        return (files, [.. others.Select(static entry => entry[AwayKey]!).Distinct()]);
    }

    /// <summary>Takes up the special sets that a person has left on this device. Of two records of a level the one with the higher score stays.</summary>
    internal void TakeUpThemes(string id)
    {
        foreach (var own in Theme_xdoc_levelData.All(LevelElement.Name).Where(element => element[AwayKey] == id).ToList())
        {
            var present = FindElement(LevelElement.NumberOf(own), own["Theme"] ?? "");
            if (present?.Number("LevelScore") > own.Number("LevelScore"))
            {
                Theme_xdoc_levelData.Entries.Remove(own);
                continue;
            }
            if (present is not null)
                Theme_xdoc_levelData.Entries.Remove(present);
            Theme_xdoc_levelData.Replace(own, own.With(AwayKey, ""));
        }
        Theme_xdoc_levelData.Save();
        LoadTheme(_loadedTheme, AbsentFields);
    }

    /// <summary>Puts the special sets of one person aside, as no server has them.</summary>
    private void PutThemesAside(string id)
        => Theme_xdoc_levelData.Change(LevelElement.Name, element => element[AwayKey] is null or "" ? element.With(AwayKey, id) : element);

    private void LoadTheme(string theme, LevelData absent)
    {
        _loadedTheme = theme;
        ThemelevelDetails = ReadRecords(theme, absent);
        if (ThemelevelDetails.Count == 0)
            CreatenodeWithDefaultValue(1, theme);
        Theme_lastUnlokedLevel = Math.Min(ThemelevelDetails.LastOrDefault()?.LevelNo ?? 1, TotalThemeLevles);
    }

    /// <summary>Whether this set's records are kept apart from the regular ones. In creator mode every level counts as a regular one.</summary>
    private static bool IsSpecial(string setName) => setName is not "" && !GameMode.withCreator;
}
