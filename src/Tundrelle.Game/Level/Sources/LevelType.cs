namespace Tundrelle.Game.Level.Sources;

/// <summary>The variants in which a level may exist.</summary>
public enum LevelType
{
    Regular = 0,
    SuperEasy = 1,
    Alternate = 2,
    MediumPlus = 3,

    /// <summary>Played after several failures.</summary>
    Special = 4,
}
