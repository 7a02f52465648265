using System.Xml.Linq;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>Stands for the player's id in the social network until there is one.</summary>
    private const string NoSocialId = "11111111";

    private sealed partial class Shared
    {
        public List<LevelData>? LevelDetails;
        public List<LevelData>? ThemelevelDetails;
        public int LastUnlokedLevel;
        public int ThemeLastUnlokedLevel;
    }

    /// <summary>The records of the regular levels by number; none until they are loaded.</summary>
    public static List<LevelData>? levelDetails
    {
        get => Static.LevelDetails;
        private set => Static.LevelDetails = value;
    }

    /// <summary>The records of the levels of one theme or level tournament.</summary>
    public static List<LevelData>? ThemelevelDetails
    {
        get => Static.ThemelevelDetails;
        private set => Static.ThemelevelDetails = value;
    }

    /// <summary>The highest level that the player may play.</summary>
    public static int lastUnlokedLevel
    {
        get => Static.LastUnlokedLevel;
        set => Static.LastUnlokedLevel = value;
    }

    public static int Theme_lastUnlokedLevel
    {
        get => Static.ThemeLastUnlokedLevel;
        set => Static.ThemeLastUnlokedLevel = value;
    }

    /// <summary>Builds the records anew from the documents.</summary>
    public void LoadLevelData()
    {
        levelDetails = [];
        if (GameMode.withCreator)
            return;
        levelDetails = Records(LevelElements(""), "");
        lastUnlokedLevel = Math.Min(levelDetails.LastOrDefault()?.LevelNo ?? 1, TotalLevels);
        PassStorySteps();

        ThemelevelDetails = [];
        if (!LevelElements(CurrentTheme).Any())
            CreatenodeWithDefaultValue(1, CurrentTheme);
        ThemelevelDetails = Records(LevelElements(CurrentTheme), CurrentTheme);
        Theme_lastUnlokedLevel = Math.Min(ThemelevelDetails.LastOrDefault()?.LevelNo ?? 1, TotalThemeLevles);
        Theme_xdoc_levelData.Save();
        xdoc_levelData.Save();
    }

    /// <param name="levelType">The theme or tournament of a special level, or empty. All operations on records take it.</param>
    public LevelData? GetLevelData(int levelNumber, string levelType) => IsSpecial(levelType)
        ? ThemelevelDetails?.Find(level => level.LevelNo == levelNumber && level.Theme == levelType)
        : levelDetails?.Find(level => level.LevelNo == levelNumber);

    /// <summary>Stores the record of a play. The best stars, score and moves of the old and the new one stay.</summary>
    public void UpdateLevelData(LevelData data, bool doSaveXML, string levelType)
    {
        if (RecordsOf(levelType) is not { } records)
            return;
        var stored = GetLevelData(data.LevelNo, levelType);
        data.status = 1;
        if (stored is null)
        {
            if (CurrentRunningSpecialTheme.Length > 0 && IsSpecial(levelType) && CurrentRunningSpecialTheme != CurrentTheme)
                data.Theme = CurrentRunningSpecialTheme;
            Insert(records, data);
            AddNewDataToXML(data, doSaveXML, levelType);
            return;
        }
        data.FB_Id = NoSocialId;
        data.LevelStar = Math.Max(data.LevelStar, stored.LevelStar);
        data.LevelScore = Math.Max(data.LevelScore, stored.LevelScore);
        data.RemainingMoves = Math.Max(data.RemainingMoves, stored.RemainingMoves);
        data.LevelRetry = Math.Max(data.LevelRetry, stored.LevelRetry);
        records[records.FindIndex(level => ReferenceEquals(level, stored))] = data;
        UpdateXmlData(data, doSaveXML, levelType);
    }

    /// <summary>Writes a record into its element, or into a new one.</summary>
    public void UpdateXmlData(LevelData data, bool doSaveXML, string levelType)
    {
        if (GameMode.withCreator)
            return;
        if (FindElement(data.LevelNo, levelType) is not { } element)
        {
            AddNewDataToXML(data, doSaveXML || levelType.Length == 0, levelType);
            return;
        }
        LevelElement.Update(element, data, levelType.Length > 0);
        if (doSaveXML)
            DocumentOf(levelType).Save();
    }

    /// <summary>Adds a record to the level's list and document when the level has none.</summary>
    public void CreatenodeWithDefaultValue(int levelNumber, string levelType)
    {
        if (RecordsOf(levelType) is not { } records || records.Exists(level => level.LevelNo == levelNumber))
            return;
        var level = NewRecord(levelNumber, levelType);
        if (!IsSpecial(levelType))
        {
            level.CoinBalance = CurrencyBalance;
            foreach (var power in LevelPowers.All)
                power.Set(level, $"{GetPowerCount(power.Id)}_0");
        }
        Insert(records, level);
        AddNewDataToXML(level, true, levelType);
    }

    /// <summary>Gives every level below the highest one a record.</summary>
    public void UpdateLevelXmlIfNeeded(bool doSaveXML)
    {
        var known = levelDetails!.Select(level => level.LevelNo).ToHashSet();
        var missing = Enumerable.Range(1, Math.Min(known.DefaultIfEmpty().Max(), TotalLevels)).Where(number => !known.Contains(number)).ToList();
        if (missing.Count == 0)
            return;
        foreach (int number in missing)
        {
            var level = NewRecord(number);
            levelDetails!.Add(level);
            AddNewDataToXML(level, false, "");
        }
        levelDetails!.Sort(static (one, other) => one.LevelNo.CompareTo(other.LevelNo));
        if (doSaveXML && !GameMode.withCreator)
            xdoc_levelData.Save();
    }

    /// <summary>Opens the first new level to a player who had completed all levels of the version before.</summary>
    public void UpdateLevelIfCompelteAll()
    {
        const int LevelsOfFirstVersion = 40;
        string seenKey = $"NewVersionWith{TotalLevels}Levels";
        int levelsBefore = World.Preferences.GetInt("TotalLevelBeforeUpdate", LevelsOfFirstVersion);
        if (lastUnlokedLevel == levelsBefore && World.Preferences.GetInt(seenKey) == 0
            && GetLevelData(lastUnlokedLevel, "") is { LevelScore: > 0 })
        {
            CreatenodeWithDefaultValue(levelsBefore + 1, "");
            lastUnlokedLevel = levelsBefore + 1;
        }
        World.Preferences.SetInt("TotalLevelBeforeUpdate", TotalLevels);
        World.Preferences.SetInt(seenKey, 1);
    }

    /// <summary>Adds to one statistic of the last unlocked level; special levels have none.</summary>
    public void UpdateLevelField(UpdatedLevelDataField field, int updatedCount)
    {
        if (CurrentRunningSpecialTheme.Length > 0 || GetLevelData(lastUnlokedLevel, "") is not { } stored)
            return;
        var level = stored with { CoinBalance = CurrencyBalance };
        switch (field)
        {
            case UpdatedLevelDataField.TotalCoinsSpend:
                level.TotalCoinsSpend += updatedCount;
                break;
            case UpdatedLevelDataField.MultipalRescue:
                level.MultipalRescue += updatedCount;
                break;
            case UpdatedLevelDataField.TotalSuccessRescue:
                level.TotalSuccessRescue += updatedCount;
                break;
            case UpdatedLevelDataField.LifeCoinSpent:
                level.LifeCoinSpent += updatedCount;
                break;
            case UpdatedLevelDataField.FreeRescue:
                level.FreeRescue += updatedCount;
                break;
            case UpdatedLevelDataField.TotalAdSeen:
                level.TotalAdSeen += updatedCount;
                break;
            default:
                if (LevelPowers.Of(field) is { } power)
                    power.CountUse(level, GetPowerCount(power.Id), updatedCount);
                break;
        }
        UpdateLevelData(level, true, "");
    }

    /// <summary>Counts a failed attempt, until the level is first won.</summary>
    public void UpdateRetryCount(int levelNumber, string levelType)
    {
        if (GameMode.withCreator)
            return;
        if (FindElement(levelNumber, levelType) is null)
            CreatenodeWithDefaultValue(levelNumber, levelType);
        if (FindElement(levelNumber, levelType) is not { } element || LevelElement.IntegerOf(element, "LevelScore") != 0)
            return;
        element.SetAttributeValue("LevelRetry", LevelElement.IntegerOf(element, "LevelRetry") + 1);
        DocumentOf(levelType).Save();
    }

    /// <summary>Whether a level file from the server lies ready.</summary>
    /// <param name="fromDirectory">Among the levels of later episodes.</param>
    public static bool CheckIfLevelExists(string levelName, bool fromDirectory)
        => XMLParser.ParseXML(
            DataEncryptor.GetEncryptedString(levelName + ".xml"), FileLocation.PersistantResource, isEncrypted: true, fromDirectory) is not null;

    private void AddNewDataToXML(LevelData data, bool doSaveXML, string levelType)
    {
        if (GameMode.withCreator)
            return;
        var written = data with { Unique_Id = uniqueId, FB_Id = NoSocialId, Theme = levelType };
        DocumentOf(levelType).Root?.Add(LevelElement.New(written, levelType.Length > 0));
        if (doSaveXML)
            DocumentOf(levelType).Save();
    }

    private LevelData NewRecord(int levelNumber, string theme = "") => new()
    {
        LevelNo = levelNumber,
        EpisodeNumber = GetEpisodeNumberFromLevelNumber(levelNumber, theme),
        Unique_Id = uniqueId,
        FB_Id = NoSocialId,
        Theme = theme,
    };

    private List<LevelData> Records(IEnumerable<XElement> elements, string theme)
    {
        var records = new List<LevelData>();
        foreach (var element in elements)
        {
            if (LevelElement.Read(element, uniqueId, NoSocialId) is not { } level)
                continue;
            level.EpisodeNumber = GetEpisodeNumberFromLevelNumber(level.LevelNo, theme);
            records.Add(level);
        }
        return [.. records.OrderBy(level => level.LevelNo)];
    }

    private static void Insert(List<LevelData> records, LevelData level)
    {
        int after = records.FindLastIndex(other => other.LevelNo <= level.LevelNo);
        records.Insert(after + 1, level);
    }

    /// <summary>The list that a record belongs to; none, with a word in the log, as long as the records are not loaded.</summary>
    private List<LevelData>? RecordsOf(string levelType)
    {
        var records = IsSpecial(levelType) ? ThemelevelDetails : levelDetails;
        if (records is null)
            World.Log.Warn("a level's record came before the records were loaded and is not kept");
        return records;
    }

    private PlayerDocument DocumentOf(string levelType) => levelType.Length > 0 ? Theme_xdoc_levelData : xdoc_levelData;

    private IEnumerable<XElement> LevelElements(string theme)
    {
        var elements = DocumentOf(theme).Root?.Elements(LevelElement.Name) ?? [];
        return theme.Length > 0 ? elements.Where(element => element.Attribute("Theme")?.Value == theme) : elements;
    }

    private XElement? FindElement(int levelNumber, string levelType)
        => LevelElements(levelType).FirstOrDefault(element => LevelElement.NumberOf(element) == levelNumber);

    /// <summary>A player beyond a level has seen the parts of the story that lead there.</summary>
    private void PassStorySteps()
    {
        foreach (var (level, step) in new[] { (3, 1), (8, 6), (502, 7) })
        {
            if (lastUnlokedLevel > level)
                World.Preferences.SetInt($"StoryStep{step}Completed", 1);
        }
    }
}
