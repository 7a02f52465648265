using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>What device and server need from each other so that both have the best result of every level.</summary>
internal sealed class LevelMerge
{
    private readonly UserProfile _profile;
    private readonly int _highestBefore = HighestLevel;
    private int _highestOnServer;

    private LevelMerge(UserProfile profile, int serverLevel) => (_profile, _highestOnServer) = (profile, Math.Min(serverLevel, UserProfile.TotalLevels));

    /// <summary>The level of the highest record. A win creates the next record some time before the level counts as unlocked.</summary>
    public static int HighestLevel
        => Math.Max(UserProfile.lastUnlokedLevel, Math.Min(UserProfile.levelDetails?.LastOrDefault()?.LevelNo ?? 1, UserProfile.TotalLevels));

    /// <summary>The server's rows that raise a record of the device or add one, by rising level.</summary>
    public List<Row> Incoming { get; } = [];

    /// <summary>The levels for which the server has no row.</summary>
    public List<int> Missing { get; } = [];

    /// <summary>The levels for which the device has a better result.</summary>
    public List<int> Better { get; } = [];

    /// <summary>Sorts the levels into the three lists. Levels of episodes that the device lacks wait for a later sync.</summary>
    /// <param name="serverLevel">The last unlocked level of the server's profile row.</param>
    public static LevelMerge CompareServerLevels(UserProfile profile, IReadOnlyList<Row> rows, int serverLevel)
    {
        var merge = new LevelMerge(profile, serverLevel);
        var unmatched = UserProfile.levelDetails!.DistinctBy(static level => level.LevelNo).ToDictionary(static level => level.LevelNo);
        foreach (var row in rows)
        {
            int levelNo = row.Int("LevelNo");
            unmatched.Remove(levelNo, out var device);
            if (levelNo >= 1 && levelNo <= UserProfile.TotalLevels)
                merge.Compare(levelNo, device, row);
        }
        merge.Missing.AddRange(unmatched.Keys);
        return merge;
    }

    /// <summary>For a server whose rows hold nothing new.</summary>
    /// <param name="unsent">The levels for which the device may have a better result.</param>
    public static LevelMerge WithoutRows(UserProfile profile, IEnumerable<int> unsent)
    {
        var merge = new LevelMerge(profile, 0);
        merge.Better.AddRange(unsent);
        return merge;
    }

    /// <summary>Merges some of the incoming rows upwards into the records as they are now.</summary>
    public void Take(IEnumerable<Row> rows)
    {
        foreach (var row in rows)
        {
            int levelNo = row.Int("LevelNo");
            var device = _profile.GetLevelData(levelNo, "");
            var merged = LevelRow.Merge(device, row);
            _profile.UpdateLevelData(merged with { EpisodeNumber = _profile.GetEpisodeNumberFromLevelNumber(levelNo, "") }, doSaveXML: false, "");

            // Winning the game's last level completes its episode without unlocking a level.
            if (levelNo == UserProfile.TotalLevels && merged.LevelScore > 0 && device is not { LevelScore: > 0 })
                _profile.MarkEpisodeRewardPaid(_profile.InGameEpisodes);
        }
    }

    /// <summary>Saves the merged records and unlocks the server's highest level.</summary>
    /// <returns>Whether the last unlocked level rose.</returns>
    public bool Complete()
    {
        bool hasRisen = _highestOnServer > Math.Max(_highestBefore, UserProfile.lastUnlokedLevel);
        if (hasRisen)
            Unlock(_highestOnServer);
        _profile.FillListOnStartUp();
        if (hasRisen || Incoming.Count > 0)
            _profile.SaveAllXML(XmlToSave.LevelXml);
        return hasRisen;
    }

    private void Compare(int levelNo, LevelData? device, Row row)
    {
        var server = LevelResult.Of(row);
        // Winning what was then the last level could not add the next one, which a later version of the game has brought.
        _highestOnServer = Math.Max(_highestOnServer, server.Score > 0 ? Math.Min(levelNo + 1, UserProfile.TotalLevels) : levelNo);
        var best = device is null ? server : server.Best(LevelResult.Of(device));
        if (device is null || best != LevelResult.Of(device))
            Incoming.Add(row);
        if (best != server)
            Better.Add(levelNo);
    }

    /// <summary>The boxes of the episodes that this completes were paid on the device that won them.</summary>
    private void Unlock(int levelNo)
    {
        int episode = _profile.GetEpisodeNumberFromLevelNumber(UserProfile.lastUnlokedLevel, "");
        _profile.CreatenodeWithDefaultValue(levelNo, "");
        _profile.UpdateLevelXmlIfNeeded(doSaveXML: false);
        UserProfile.lastUnlokedLevel = levelNo;
        _profile.MarkEpisodeRewardsPaid(episode);
        _profile.World.Preferences.SetInt(StoredKeys.UnlockedEpisode, _profile.GetEpisodeNumberFromLevelNumber(levelNo, ""));
        _profile.MarkStoryStepsPassed();
    }
}
