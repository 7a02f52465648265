using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

// In all operations on records, levelType is the name of a theme or level tournament, or empty for a regular level.
public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public List<LevelData>? LevelDetails;
        public int LastUnlokedLevel;
    }

    /// <summary>The records of the regular levels, sorted by number; null until they are loaded.</summary>
    public static List<LevelData>? levelDetails
    {
        get => Static.LevelDetails;
        private set => Static.LevelDetails = value;
    }

    /// <summary>The highest level that the player may play.</summary>
    public static int lastUnlokedLevel
    {
        get => Static.LastUnlokedLevel;
        set => Static.LastUnlokedLevel = value;
    }

    /// <summary>Rebuilds the records of the regular levels and of the set being played, or else the seasonal theme, from the documents.</summary>
    public void LoadLevelData()
    {
        levelDetails = [];
        if (GameMode.withCreator)
            return;
        levelDetails = ReadRecords("", AbsentFields);
        lastUnlokedLevel = Math.Min(levelDetails.LastOrDefault()?.LevelNo ?? 1, TotalLevels);
        MarkStoryStepsPassed();
        LoadTheme(NowPlaying.IsRegular ? CurrentTheme : CurrentRunningSpecialTheme, AbsentFields);
        Theme_xdoc_levelData.Save();
        xdoc_levelData.Save();
    }

    public LevelData? GetLevelData(int levelNumber, string levelType) => IsSpecial(levelType)
        ? ThemelevelDetails?.Find(level => level.LevelNo == levelNumber && level.Theme == levelType)
        : levelDetails?.Find(level => level.LevelNo == levelNumber);

    /// <summary>Stores a record. Stars, score, remaining moves and retries keep the larger of the old and the new value.</summary>
    public void UpdateLevelData(LevelData data, bool doSaveXML, string levelType)
    {
        if (RecordsOf(levelType) is not { } records)
            return;
        var stored = GetLevelData(data.LevelNo, levelType);
        data.status = 1;
        if (stored is null)
        {
            if (IsSpecial(levelType))
                data.Theme = NowPlaying.Tournament?.Name ?? levelType;
            Insert(records, data);
            AddNewDataToXML(data, doSaveXML, levelType);
            return;
        }
        data.FB_Id = SocialAccount.MeId;
        data.LevelStar = Math.Max(data.LevelStar, stored.LevelStar);
        data.LevelScore = Math.Max(data.LevelScore, stored.LevelScore);
        data.RemainingMoves = Math.Max(data.RemainingMoves, stored.RemainingMoves);
        data.LevelRetry = Math.Max(data.LevelRetry, stored.LevelRetry);
        data.Theme = stored.Theme;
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
        DocumentOf(levelType).Replace(element, LevelElement.Updated(element, data with { Theme = levelType }, levelType.Length > 0));
        if (doSaveXML)
            DocumentOf(levelType).Save();
    }

    /// <summary>Appends an element for the record, whether or not the level has one.</summary>
    public void AddNewDataToXML(LevelData data, bool doSaveXML, string levelType)
    {
        if (GameMode.withCreator)
            return;
        var written = data with { Unique_Id = uniqueId, FB_Id = SocialAccount.MeId, Theme = levelType };
        DocumentOf(levelType).Entries.Add(LevelElement.New(written, levelType.Length > 0));
        if (doSaveXML)
            DocumentOf(levelType).Save();
    }

    /// <summary>Adds a default record and its element, unless the level has a record.</summary>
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

    /// <summary>Writes the player's ids into the regular records that were made before the ids were known. Does not save.</summary>
    public void FillListOnStartUp()
    {
        var ids = (uniqueId, SocialAccount.MeId);
        if (levelDetails?.Exists(level => (level.Unique_Id, level.FB_Id) != ids) != true)
            return;
        foreach (var level in levelDetails)
            (level.Unique_Id, level.FB_Id) = ids;
        xdoc_levelData.Change(LevelElement.Name, element => element.With("Unique_Id", ids.uniqueId).With("FB_Id", ids.MeId));
    }

    /// <summary>Gives every regular level below the highest record a record.</summary>
    public void UpdateLevelXmlIfNeeded(bool doSaveXML) => FillGaps("", TotalLevels, doSaveXML);

    /// <summary>Unlocks the first new level for a player who had completed all levels of the previous version.</summary>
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

    /// <summary>Whether a downloaded level file exists and can be deciphered.</summary>
    /// <param name="fromDirectory">Look in the folder of the episodes added after release.</param>
    [Dormant("documents are read whole")]
    public static bool CheckIfLevelExists(string levelName, bool fromDirectory)
        => XMLParser.ParseXML(
            DataEncryptor.GetEncryptedString(levelName + ".xml"), FileLocation.PersistantResource, isEncrypted: true, fromDirectory) is not null;

    /// <summary>The values of the fields whose attributes an element lacks.</summary>
    private static LevelData AbsentFields => new()
    {
        Unique_Id = uniqueId,
        FB_Id = SocialAccount.NoId,
        status = 0,
        LevelType = "NA",
        StartTime = "",
        CompTime = "",
        RemainingObjectives = "",
    };

    private LevelData NewRecord(int levelNumber, string levelType) => new()
    {
        LevelNo = levelNumber,
        EpisodeNumber = GetEpisodeNumberFromLevelNumber(levelNumber, levelType),
        Unique_Id = uniqueId,
        FB_Id = SocialAccount.MeId,
        Theme = levelType,
    };

    private List<LevelData> ReadRecords(string levelType, LevelData absent)
    {
        var records = LevelElements(levelType)
            .Select(element => LevelElement.Read(element, absent))
            .Where(static level => level.LevelNo > 0)
            .OrderBy(static level => level.LevelNo).ToList();
        foreach (var level in records)
            level.EpisodeNumber = GetEpisodeNumberFromLevelNumber(level.LevelNo, levelType);
        return records;
    }

    /// <param name="lastLevel">Bounds the work when a damaged record names an absurd level.</param>
    private void FillGaps(string levelType, int lastLevel, bool doSaveXML)
    {
        if (GameMode.withCreator || RecordsOf(levelType) is not { Count: > 0 } records)
            return;
        var numbers = records.ConvertAll(static level => level.LevelNo);
        foreach (int number in Enumerable.Range(1, Math.Clamp(numbers.Max(), 0, lastLevel)).Except(numbers))
        {
            var level = NewRecord(number, levelType);
            Insert(records, level);
            AddNewDataToXML(level, doSaveXML, levelType);
        }
    }

    private static void Insert(List<LevelData> records, LevelData level)
        => records.Insert(records.FindLastIndex(other => other.LevelNo <= level.LevelNo) + 1, level);

    /// <summary>The list that a record belongs to; null, with a warning, before the records are loaded.</summary>
    private List<LevelData>? RecordsOf(string levelType)
    {
        var records = IsSpecial(levelType) ? ThemelevelDetails : levelDetails;
        if (records is null)
            World.Log.Warn("a level record was dropped because the records are not loaded yet");
        return records;
    }

    private PlayerDocument DocumentOf(string levelType) => levelType.Length > 0 ? Theme_xdoc_levelData : xdoc_levelData;

    private IEnumerable<DocumentEntry> LevelElements(string levelType)
        => DocumentOf(levelType).All(LevelElement.Name).Where(element => levelType.Length == 0 || element["Theme"] == levelType);

    private DocumentEntry? FindElement(int levelNumber, string levelType)
        => LevelElements(levelType).FirstOrDefault(element => LevelElement.NumberOf(element) == levelNumber);

    /// <summary>Story steps that lie before the last unlocked level are not shown any more.</summary>
    public void MarkStoryStepsPassed()
    {
        foreach (var (level, step) in new[] { (3, 1), (8, 6), (502, 7) })
        {
            if (lastUnlokedLevel > level)
                World.Preferences.SetInt($"StoryStep{step}Completed", 1);
        }
    }
}
