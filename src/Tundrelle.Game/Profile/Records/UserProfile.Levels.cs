using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

// A level's record is kept in a list in memory and as an element of a document (UserProfile.LevelElements.cs). Whoever changes one calls
// UpdateLevelData, which changes both. Each operation takes the name of the set that the level belongs to: a theme, a level tournament, or ""
// for the regular levels. NowPlaying.SetName is that of the levels being played.
public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public List<LevelData>? LevelDetails;
    }

    /// <summary>The records of the regular levels, sorted by number; null until they are loaded.</summary>
    public static List<LevelData>? levelDetails
    {
        get => Static.LevelDetails;
        private set => Static.LevelDetails = value;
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
        LoadTheme(NowPlaying.IsRegular ? CurrentTheme : NowPlaying.SetName, AbsentFields);
        Theme_xdoc_levelData.Save();
        xdoc_levelData.Save();
    }

    /// <returns>The record that is kept, not a copy. To change it, pass <c>record with { ... }</c> to <see cref="UpdateLevelData"/>.</returns>
    public LevelData? GetLevelData(int levelNumber, string setName) => IsSpecial(setName)
        ? ThemelevelDetails?.Find(level => level.LevelNo == levelNumber && level.Theme == setName)
        : levelDetails?.Find(level => level.LevelNo == levelNumber);

    /// <summary>Stores a record. Stars, score, remaining moves and retries keep the larger of the old and the new value.</summary>
    /// <param name="data">Is completed with those values, and is itself the record that is kept from now on.</param>
    public void UpdateLevelData(LevelData data, bool doSaveXML, string setName)
    {
        if (RecordsOf(setName) is not { } records)
            return;
        var stored = GetLevelData(data.LevelNo, setName);
        data.status = 1;
        data.Theme = setName;
        if (stored is null)
        {
            Add(records, data, doSaveXML, setName);
            return;
        }
        data.FB_Id = SocialAccount.MeId;
        data.LevelStar = Math.Max(data.LevelStar, stored.LevelStar);
        data.LevelScore = Math.Max(data.LevelScore, stored.LevelScore);
        data.RemainingMoves = Math.Max(data.RemainingMoves, stored.RemainingMoves);
        data.LevelRetry = Math.Max(data.LevelRetry, stored.LevelRetry);
        records[records.FindIndex(level => ReferenceEquals(level, stored))] = data;
        UpdateXmlData(data, doSaveXML, setName);
    }

    /// <summary>Adds a default record and its element, unless the level has a record.</summary>
    public void CreatenodeWithDefaultValue(int levelNumber, string setName)
    {
        if (RecordsOf(setName) is not { } records || records.Exists(level => level.LevelNo == levelNumber))
            return;
        var level = NewRecord(levelNumber, setName);
        if (!IsSpecial(setName))
        {
            level.CoinBalance = CurrencyBalance;
            foreach (var power in LevelPowers.All)
                power.Set(level, $"{GetPowerCount(power.Id)}_0");
        }
        Add(records, level, doSaveXML: true, setName);
    }

    /// <summary>Gives every regular level below the highest record a record.</summary>
    public void UpdateLevelXmlIfNeeded(bool doSaveXML) => FillGaps("", TotalLevels, doSaveXML);

    /// <summary>Whether a downloaded level file exists and can be deciphered.</summary>
    /// <param name="fromDirectory">Look in the folder of the episodes added after release.</param>
    [Dormant("LevelFiles loads the level, or finds none")]
    public static bool CheckIfLevelExists(string levelName, bool fromDirectory)
        => XMLParser.ParseXML(
            DataEncryptor.GetEncryptedString(levelName + ".xml"), FileLocation.PersistantResource, isEncrypted: true, fromDirectory) is not null;

    private LevelData NewRecord(int levelNumber, string setName) => new()
    {
        LevelNo = levelNumber,
        EpisodeNumber = GetEpisodeNumberFromLevelNumber(levelNumber, setName),
        Unique_Id = uniqueId,
        FB_Id = SocialAccount.MeId,
        Theme = setName,
    };

    /// <param name="lastLevel">Bounds the work when a damaged record names an absurd level.</param>
    private void FillGaps(string setName, int lastLevel, bool doSaveXML)
    {
        if (GameMode.withCreator || RecordsOf(setName) is not { Count: > 0 } records)
            return;
        var numbers = records.ConvertAll(static level => level.LevelNo);
        foreach (int number in Enumerable.Range(1, Math.Clamp(numbers.Max(), 0, lastLevel)).Except(numbers))
            Add(records, NewRecord(number, setName), doSaveXML, setName);
    }

    private void Add(List<LevelData> records, LevelData level, bool doSaveXML, string setName)
    {
        records.Insert(records.FindLastIndex(other => other.LevelNo <= level.LevelNo) + 1, level);
        AddNewDataToXML(level, doSaveXML, setName);
    }

    /// <summary>The list that a record belongs to; null, with a warning, before the records are loaded.</summary>
    private List<LevelData>? RecordsOf(string setName)
    {
        var records = IsSpecial(setName) ? ThemelevelDetails : levelDetails;
        if (records is null)
            World.Log.Warn("a level record was dropped because the records are not loaded yet");
        return records;
    }
}
