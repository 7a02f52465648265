using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>The records that the server needs after its levels were merged into the device's.</summary>
/// <param name="Missing">Levels of which it has no row.</param>
/// <param name="Better">Levels of which the device has a better result.</param>
internal sealed record LevelMerge(List<LevelData> Missing, List<LevelData> Better)
{
    /// <summary>The level of the highest record. A win creates the next record some time before the level counts as unlocked.</summary>
    public static int HighestLevel
        => Math.Max(UserProfile.lastUnlokedLevel, Math.Min(UserProfile.levelDetails?.LastOrDefault()?.LevelNo ?? 1, UserProfile.TotalLevels));

    /// <summary>Merges the server's levels upwards into the profile. Levels of episodes that the device lacks wait for a later sync.</summary>
    /// <param name="serverLevel">The last unlocked level of the server's profile row.</param>
    public static LevelMerge CompareServerLevels(UserProfile profile, IReadOnlyList<Row> rows, int serverLevel)
    {
        int highestBefore = HighestLevel;
        var unmatched = UserProfile.levelDetails!.DistinctBy(static level => level.LevelNo).ToDictionary(static level => level.LevelNo);
        var merge = new LevelMerge([], []);
        bool hasChanged = false;
        foreach (var row in rows)
        {
            int levelNo = row.Int("LevelNo");
            unmatched.Remove(levelNo, out var device);
            if (levelNo < 1 || levelNo > UserProfile.TotalLevels)
                continue;
            var server = LevelResult.Of(row);
            if (device is not null && LevelResult.Of(device) == server)
                continue;
            var merged = LevelRow.Merge(device, row) with { EpisodeNumber = profile.GetEpisodeNumberFromLevelNumber(levelNo, "") };
            if (LevelResult.Of(merged) != server)
                merge.Better.Add(merged);
            if (device is null || LevelResult.Of(merged) != LevelResult.Of(device))
            {
                profile.UpdateLevelData(merged, doSaveXML: false, "");
                hasChanged = true;
            }
        }
        merge.Missing.AddRange(unmatched.Values);
        if (hasChanged)
            profile.SaveAllXML(XmlToSave.LevelXml);
        if (Math.Max(HighestLevel, Math.Min(serverLevel, UserProfile.TotalLevels)) is var highest && highest > highestBefore)
            Unlock(profile, highest);
        return merge;
    }

    /// <summary>Writes the player's ids into the records that were made before the ids were known.</summary>
    public static void FillListOnStartUp(UserProfile profile)
    {
        foreach (var level in UserProfile.levelDetails!.Where(static level => level.Unique_Id != UserProfile.uniqueId || level.FB_Id != SocialAccount.MeId))
        {
            (level.Unique_Id, level.FB_Id) = (UserProfile.uniqueId, SocialAccount.MeId);
            profile.UpdateXmlData(level, doSaveXML: false, "");
        }
    }

    private static void Unlock(UserProfile profile, int levelNo)
    {
        profile.CreatenodeWithDefaultValue(levelNo, "");
        profile.UpdateLevelXmlIfNeeded(doSaveXML: true);
        UserProfile.lastUnlokedLevel = levelNo;
        profile.World.Preferences.SetInt("unlockedEpisode", profile.GetEpisodeNumberFromLevelNumber(levelNo, ""));
        profile.MarkStoryStepsPassed();
    }
}
