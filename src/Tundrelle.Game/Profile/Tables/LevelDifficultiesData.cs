namespace Tundrelle.Game.Profile.Tables;

public enum LevelDifficulty
{
    Easy = 1,
    EasyMedium = 2,
    Medium = 3,
    MediumPlus = 4,
    Hard = 5,
    Special = 6,
    NotDefined = 7,
}

/// <summary>One rule of the difficulty table.</summary>
public sealed record LevelDifficultiesData(NumberList Levels, LevelDifficulty levelDifficulty);

/// <summary>The hard levels of one episode; "0" for none.</summary>
public sealed record EpidoseHardLevelData(int EpisodeNo, NumberList hardLevel);
