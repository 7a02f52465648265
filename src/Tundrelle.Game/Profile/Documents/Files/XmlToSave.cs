namespace Tundrelle.Game.Profile;

/// <summary>Which of the player's documents to save.</summary>
public enum XmlToSave
{
    UserXml = 1,
    LevelXml = 2,
    UserAndLevelXml = 3,
    AllXml = 4,
}
