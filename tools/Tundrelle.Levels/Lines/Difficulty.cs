namespace Tundrelle.Levels.Lines;

/// <summary>How hard a level is meant to be. The game's table of difficulties uses the same names.</summary>
public enum Difficulty
{
    /// <summary>A level with a lesson.</summary>
    Easy,
    EasyMedium,
    Medium,
    MediumPlus,
    Hard,
}
