using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

// The elements of the level records. Those of the regular levels have a document of their own; all other sets share one.
public sealed partial class UserProfile
{
    /// <summary>In an element of the special sets' document, the id of the person it belongs to while another one plays.</summary>
    private const string AwayKey = "PlayerAway";

    /// <summary>Writes a record into its element, or into a new one. The records in memory do not change.</summary>
    public void UpdateXmlData(LevelData data, bool doSaveXML, string setName)
    {
        if (GameMode.withCreator)
            return;
        if (FindElement(data.LevelNo, setName) is not { } element)
        {
            AddNewDataToXML(data, doSaveXML || setName is "", setName);
            return;
        }
        DocumentOf(setName).Replace(element, LevelElement.Updated(element, data with { Theme = setName }, isThemed: setName is not ""));
        if (doSaveXML)
            DocumentOf(setName).Save();
    }

    /// <summary>Appends an element for the record, whether or not the level has one. The records in memory do not change.</summary>
    public void AddNewDataToXML(LevelData data, bool doSaveXML, string setName)
    {
        if (GameMode.withCreator)
            return;
        var written = data with { Unique_Id = uniqueId, FB_Id = SocialAccount.MeId, Theme = setName };
        DocumentOf(setName).Entries.Add(LevelElement.New(written, isThemed: setName is not ""));
        if (doSaveXML)
            DocumentOf(setName).Save();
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

    private List<LevelData> ReadRecords(string setName, LevelData absent)
    {
        var records = LevelElements(setName)
            .Select(element => LevelElement.Read(element, absent))
            .Where(static level => level.LevelNo > 0)
            .OrderBy(static level => level.LevelNo).ToList();
        foreach (var level in records)
            level.EpisodeNumber = GetEpisodeNumberFromLevelNumber(level.LevelNo, setName);
        return records;
    }

    private PlayerDocument DocumentOf(string setName) => setName is "" ? xdoc_levelData : Theme_xdoc_levelData;

    /// <summary>Those of the other people who play on this device are passed over.</summary>
    private IEnumerable<DocumentEntry> LevelElements(string setName)
        => DocumentOf(setName).All(LevelElement.Name).Where(element => setName is "" || element["Theme"] == setName && element[AwayKey] is null or "");

    private DocumentEntry? FindElement(int levelNumber, string setName)
        => LevelElements(setName).FirstOrDefault(element => LevelElement.NumberOf(element) == levelNumber);
}
