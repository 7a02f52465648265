namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public int LastUnlockedLevel;
    }

    /// <summary>The highest regular level that the player may play.</summary>
    public static int lastUnlokedLevel
    {
        get => Static.LastUnlockedLevel;
        set => Static.LastUnlockedLevel = value;
    }

    /// <summary>Unlocks the first new level for a player who had completed all levels of the previous version.</summary>
    public void UpdateLevelIfCompelteAll()
    {
        const int LevelsOfFirstVersion = 40;
        string seenKey = $"NewVersionWith{TotalLevels}Levels";
        int levelsBefore = World.Preferences.GetInt("TotalLevelBeforeUpdate", LevelsOfFirstVersion);
        if (lastUnlokedLevel == levelsBefore && World.Preferences.GetInt(seenKey) == 0
            && GetLevelData(lastUnlokedLevel, "") is { LevelScore: > 0 })
        {
            CreatenodeWithDefaultValue(levelsBefore + 1, "");
            lastUnlokedLevel = levelsBefore + 1;
        }
        World.Preferences.SetInt("TotalLevelBeforeUpdate", TotalLevels);
        World.Preferences.SetInt(seenKey, 1);
    }

    /// <summary>Marks the story steps before the last unlocked level as shown.</summary>
    public void MarkStoryStepsPassed()
    {
        foreach (var (level, step) in new[] { (3, 1), (8, 6), (502, 7) })
        {
            if (lastUnlokedLevel > level)
                World.Preferences.SetInt($"StoryStep{step}Completed", 1);
        }
    }
}
