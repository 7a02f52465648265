using System.Globalization;

namespace Tundrelle.Game.Profile.Tables;

/// <summary>Looks up the difficulty that the designers gave a level.</summary>
[Dormant("the map marks only hard levels: UserProfile.IsHardLevel")]
public static class LevelDifficultiesGetter
{
    /// <summary>The first rule that names the level decides; without one the level is <see cref="LevelDifficulty.MediumPlus"/>.</summary>
    public static LevelDifficulty GetLevelDifficulty(int levelNo)
        => Rules(UserProfile.instance?.GetEpisodeNumberFromLevelNumber(levelNo, "") ?? 0)
            .FirstOrDefault(rule => rule.Levels.Contains(levelNo))?.levelDifficulty ?? LevelDifficulty.MediumPlus;

    /// <summary>The medium-plus and hard levels of an episode, one in each row.</summary>
    public static List<LevelDifficultiesData> GetEpisodeDifficulty(int EpisodeNumber)
    {
        var episode = UserProfile.instance?.GetEpisode(EpisodeNumber);
        return
        [
            .. from rule in Rules(EpisodeNumber)
               where rule.levelDifficulty is LevelDifficulty.MediumPlus or LevelDifficulty.Hard
               from level in rule.Levels
               where episode?.Contains(level) == true
               select rule with { Levels = level.ToString(CultureInfo.InvariantCulture) },
        ];
    }

    private static IEnumerable<LevelDifficultiesData> Rules(int episode)
        => LevelTables.LevelDifficulties(World.Current.Content).Concat(LevelTables.OfRuntimeEpisode(episode)?.LevelDifficultiesData ?? []);
}
