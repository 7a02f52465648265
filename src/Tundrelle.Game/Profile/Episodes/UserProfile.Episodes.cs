using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>The number of levels of a full episode.</summary>
    public const int EpisodeTotalLevels = 20;

    /// <summary>The number of levels that the map's scroll content covers at a time.</summary>
    public const int EpisodeContentTotalLevels = 200;

    private sealed partial class Shared
    {
        public int TotalLevels = 5020;
        public bool IsRuntimeEpisode;
    }

    public static int TotalLevels
    {
        get => Static.TotalLevels;
        set => Static.TotalLevels = value;
    }

    /// <summary>The map's current episode was added after release.</summary>
    public static bool isRuntimeEpisode
    {
        get => Static.IsRuntimeEpisode;
        set => Static.IsRuntimeEpisode = value;
    }

    /// <summary>Whether <see cref="CurrentLevel"/> gets the hard look. Never in creator mode.</summary>
    public static bool IsCurrentLevelHard => NowPlaying.IsHard(CurrentLevel);

    /// <summary>The current level ends with the intro's scene, and has neither powers nor the settings drawer.</summary>
    public static bool IsIntroLevel => CurrentLevel == Constants.introLevelNo && NowPlaying.IsRegular;

    /// <summary>The episodes of the map in order. Those added after release are appended.</summary>
    public List<EpisodeLevels> AllEpisodeLastLevelDetails { get; } = [];

    /// <summary>The number of episodes that ship with the game.</summary>
    public int staticEpisodes { get; private set; }

    /// <summary>The number of episodes added after release.</summary>
    public int RuntimeEpisodes { get; set; }

    /// <summary>The number of episodes on the map; the cloud raises it when it adds some.</summary>
    public int InGameEpisodes { get; set; }

    /// <summary>The number of full episodes that <see cref="TotalLevels"/> makes.</summary>
    [Dormant("staticEpisodes counts them")]
    public int PredefinedEpisodes => TotalLevels / EpisodeTotalLevels;

    /// <summary>The levels marked as hard. Those of a downloaded episode are added when it arrives.</summary>
    public HashSet<int> HardLevelDataFromList { get; } = [];

    /// <summary>After how many failures the special file of a level is loaded, by ranges of levels.</summary>
    public IReadOnlyList<SplLevelRetries> slrList { get; private set; } = [];

    /// <summary>Applies to levels outside all ranges: the count of the last range that was read.</summary>
    public int DefaultSplRetryCount { get; private set; } = 6;

    /// <summary>Whether the tables mark the level as hard. Those of a tournament say so themselves: <see cref="NowPlaying.IsHard"/>.</summary>
    public bool IsHardLevel(int levelNo) => HardLevelDataFromList.Contains(levelNo);

    public EpisodeLevels? GetEpisode(int episodeNumber) => AllEpisodeLastLevelDetails.Find(episode => episode.episodeNumber == episodeNumber);

    /// <returns>1 for a level of a theme or tournament; 0 for a level beyond the last episode.</returns>
    public int GetEpisodeNumberFromLevelNumber(int levelNumber, string setName)
    {
        if (IsSpecial(setName))
            return 1;
        foreach (var episode in AllEpisodeLastLevelDetails)
        {
            if (episode.lastLevelNumber >= levelNumber)
                return episode.episodeNumber;
        }
        return 0;
    }

    /// <summary>Whether the player has failed often enough to get the level's special file.</summary>
    public bool isSplLevelLoad(int levelNo, int retryCount)
    {
        var range = slrList.FirstOrDefault(range => range.min <= levelNo && levelNo <= range.max);
        return retryCount >= (range?.retries ?? DefaultSplRetryCount);
    }

    /// <summary>Rebuilds the ranges from their preference, which the cloud may have changed.</summary>
    public void SetSPLRetryData()
    {
        slrList = SplLevelRetries.ReadList(World.Preferences.GetString(StoredKeys.SplLevelRetries, Constants.defaultSplLevelRetries));
        if (slrList is [.., var last])
            DefaultSplRetryCount = last.retries;
    }

    private void ReadEpisodes()
    {
        if (!GameMode.withCreator)
            HardLevelDataFromList.UnionWith(LevelTables.HardLevels(World.Content).SelectMany(static episode => episode.hardLevel));
        if (World.Content.Files.Parsed("EpisodeLastLevels", EpisodeLevels.ReadTable) is not { Count: > 0 } episodes)
            return;
        AllEpisodeLastLevelDetails.AddRange(episodes);
        InGameEpisodes = staticEpisodes = episodes.Count;
        TotalLevels = episodes[^1].lastLevelNumber;
    }

    /// <summary>The last one is completed by a win that unlocks no level.</summary>
    public bool IsEpisodeCompleted(int episode) => episode < GetEpisodeNumberFromLevelNumber(lastUnlokedLevel, "")
        || (lastUnlokedLevel == TotalLevels && GetLevelData(lastUnlokedLevel, "") is { LevelScore: > 0 });

    /// <summary>The preference that is 1 once the box of an episode is paid. It is 0 for one that its owner has left and come back to.</summary>
    public static string EpisodeRewardKey(int episode) => $"EpisdoeCompleteReward_{episode}";

    /// <summary>Marks the boxes of the completed episodes from this one on as paid, except those that the player has come back to.</summary>
    public void MarkEpisodeRewardsPaid(int firstEpisode)
    {
        int current = GetEpisodeNumberFromLevelNumber(lastUnlokedLevel, "");
        for (int episode = firstEpisode; episode < current; episode++)
            MarkEpisodeRewardPaid(episode);
    }

    /// <summary>Marks the box of one episode as paid, unless the player has come back to it.</summary>
    public void MarkEpisodeRewardPaid(int episode)
    {
        if (!World.Preferences.Has(EpisodeRewardKey(episode)))
            World.Preferences.SetInt(EpisodeRewardKey(episode), 1);
    }

    /// <summary>Takes up the boxes that a person has won on this device and not claimed.</summary>
    internal void TakeUpBoxes(string id) => PersonalValues.Exchange(
        World.Preferences, formerId: null, id, [.. AllEpisodeLastLevelDetails.Select(static episode => EpisodeRewardKey(episode.episodeNumber))]);

    /// <summary>Resets the boxes to a new player's. Those that a person has won and not claimed wait for them, as no server knows of them.</summary>
    private void PutBoxesAside(string id)
    {
        foreach (var episode in AllEpisodeLastLevelDetails)
        {
            string key = EpisodeRewardKey(episode.episodeNumber);
            if (IsEpisodeCompleted(episode.episodeNumber) && World.Preferences.GetInt(key) == 0)
                World.Preferences.SetInt($"{key}_{id}", 0);
            World.Preferences.Delete(key);
        }
    }

    /// <summary>Episodes completed before their rewards existed count as paid.</summary>
    private void MarkPastEpisodeRewardsPaid()
    {
        if (IsFirstTime("EpisodeRewardPrefsSet"))
            MarkEpisodeRewardsPaid(firstEpisode: 1);
    }
}
