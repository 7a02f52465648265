using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    internal const string LevelFile = "LevelData.xml";
    private const string ThemeLevelFile = "Theme_LevelData.xml";
    private const string UserFile = "UserData.xml";
    private const string PurchaseFile = "PurchaseDetails.xml";
    private const string SpotAdFile = "SpotAdData.xml";

    public static IReadOnlyList<string> DocumentFiles { get; } = [LevelFile, ThemeLevelFile, UserFile, PurchaseFile, SpotAdFile];

    /// <summary>Coins, powers and the first playing day.</summary>
    public PlayerDocument xdoc_userData { get; private set; } = null!;

    /// <summary>The records of regular levels.</summary>
    public PlayerDocument xdoc_levelData { get; private set; } = null!;

    /// <summary>The records of the levels of themes and level tournaments, and the powers of people who have logged out.</summary>
    public PlayerDocument Theme_xdoc_levelData { get; private set; } = null!;

    /// <summary>One entry for each purchase.</summary>
    public PlayerDocument xdoc_purchaseDetails { get; private set; } = null!;

    /// <summary>The offline copy of the list of promoted games.</summary>
    public PlayerDocument xdoc_SpotAd { get; private set; } = null!;

    /// <summary>At this start a document with progress existed but could not be read, nor could its copy.</summary>
    public bool HasLostProgress => xdoc_userData.WasLost || xdoc_levelData.WasLost || Theme_xdoc_levelData.WasLost || xdoc_purchaseDetails.WasLost;

    public void SaveAllXML(XmlToSave documents)
    {
        if (documents is XmlToSave.UserXml or XmlToSave.UserAndLevelXml or XmlToSave.AllXml)
            xdoc_userData.Save();
        if (documents is XmlToSave.LevelXml or XmlToSave.UserAndLevelXml or XmlToSave.AllXml)
            xdoc_levelData.Save();
        if (documents is XmlToSave.AllXml)
            Theme_xdoc_levelData.Save();
    }

    /// <summary>Replaces the user data document with its template. The balance and the power counts in memory do not change.</summary>
    [Dormant("an erasure deletes the file")]
    public void DeleteUserData() => xdoc_userData.Reset();

    /// <summary>Removes the records of all regular levels and creates that of level 1.</summary>
    public void DeleteLevelData()
    {
        xdoc_levelData.RemoveAll(LevelElement.Name);
        levelDetails = [];
        CreatenodeWithDefaultValue(1, "");
        lastUnlokedLevel = 1;
    }

    /// <summary>Resets levels, coins, powers and name to a new player's, before another account's are fetched. Purchases are the device's.</summary>
    /// <param name="formerId">Who has played so far.</param>
    public void ForgetProgress(string formerId)
    {
        const int StartingCoins = 50;
        SetFreeGold(0, doSaveXML: false);
        SetSpentGold(0, doSaveXML: false);
        SetPurchasedGold(0, doSaveXML: false);
        ResetCurrency(StartingCoins, doSaveXML: true);
        PutThemesAside(formerId);
        PutPowersAside(formerId);
        PutBoxesAside(formerId);
        DeleteLevelData();
        SetUserName("");
        CurrentLevel = 1;
        World.Preferences.Delete(StoredKeys.UnlockedEpisode);
    }

    private void ParseDataFiles()
    {
        xdoc_levelData = new(World, LevelFile, "DataFiles/LevelData");
        Theme_xdoc_levelData = new(World, ThemeLevelFile, "DataFiles/Theme_LevelData");
        xdoc_userData = new(World, UserFile, "DataFiles/UserData");
        xdoc_purchaseDetails = new(World, PurchaseFile, "DataFiles/PurchaseDetails");
        xdoc_SpotAd = new(World, SpotAdFile, "DataFiles/UserData");
        new DocumentUpgrades(World.Preferences, xdoc_userData, xdoc_levelData, Theme_xdoc_levelData).Run();
    }
}
