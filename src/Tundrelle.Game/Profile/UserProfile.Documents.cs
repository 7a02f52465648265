using System.Xml.Linq;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>Coins and powers.</summary>
    public PlayerDocument xdoc_userData { get; private set; } = null!;

    /// <summary>The records of regular levels.</summary>
    public PlayerDocument xdoc_levelData { get; private set; } = null!;

    /// <summary>The records of the levels of themes and level tournaments.</summary>
    public PlayerDocument Theme_xdoc_levelData { get; private set; } = null!;

    public void SaveAllXML(XmlToSave documents)
    {
        if (documents is XmlToSave.UserXml or XmlToSave.UserAndLevelXml or XmlToSave.AllXml)
            xdoc_userData.Save();
        if (documents is XmlToSave.LevelXml or XmlToSave.UserAndLevelXml or XmlToSave.AllXml)
            xdoc_levelData.Save();
        if (documents is XmlToSave.AllXml)
            Theme_xdoc_levelData.Save();
    }

    /// <summary>Brings the document with coins and powers back to that of a new player. What is in memory stays.</summary>
    public void DeleteUserData() => xdoc_userData.Reset();

    /// <summary>Forgets all regular levels: the player begins again with level 1.</summary>
    public void DeleteLevelData()
    {
        xdoc_levelData.Root?.Elements(LevelElement.Name).Remove();
        levelDetails = [];
        CreatenodeWithDefaultValue(1, "");
        lastUnlokedLevel = 1;
    }

    private void OpenDocuments()
    {
        World.Quitting += SaveChanges;
        xdoc_levelData = Open("LevelData.xml", "DataFiles/LevelData");
        Theme_xdoc_levelData = Open("Theme_LevelData.xml", "DataFiles/Theme_LevelData");
        xdoc_userData = Open("UserData.xml", "DataFiles/UserData");
    }

    internal void SaveChanges()
    {
        xdoc_levelData.SaveNow();
        Theme_xdoc_levelData.SaveNow();
        xdoc_userData.SaveNow();
    }

    private PlayerDocument Open(string fileName, string template)
    {
        var document = new PlayerDocument(this, fileName, template);
        document.Open();
        return document;
    }
}
