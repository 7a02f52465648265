namespace Tundrelle.Game.Profile;

/// <summary>Where a document is stored.</summary>
public enum FileLocation
{
    /// <summary>Among the files that ship with the game, found by path without extension.</summary>
    ApplicationResource = 1,

    /// <summary>In the player's data folder.</summary>
    PersistantResource = 2,
}
