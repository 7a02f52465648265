using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Level.Sources;

/// <summary>
/// Chooses the variant of a level from the player's retries and the days spent on it. The choice only labels the level; the file is
/// chosen by <see cref="LevelFiles"/>.
/// </summary>
public static class LevelLoader
{
    /// <summary>Players who reach this level almost without a retry get its medium-plus variant a few times.</summary>
    private const int MediumPlusLevel = 19;
    private const int MostRetriesForMediumPlus = 1;
    private const int MediumPlusLoads = 3;

    private static Preferences Preferences => World.Current.Preferences;

    /// <summary>The variant for this attempt. Call it once for each load: it advances the level's day and load counters.</summary>
    public static LevelType GetLevelType(int levelNo)
    {
        var type = LevelType.Regular;
        int episode = getEpisodeFromLevel(levelNo);
        if (RuleOf(episode) is { IsMalformed: false } rule && rule.LevelNos.Contains(levelNo))
        {
            int retries = getRetryCount(levelNo);
            type = episode == 1 && IsMediumPlusDue(levelNo) ? LevelType.MediumPlus : Choose(rule, levelNo, retries);
            if (retries == 0 && TimeOf(StartKey(levelNo)) is null)
                StampNow(StartKey(levelNo));
            if (type == LevelType.MediumPlus)
                Preferences.AddInt(MediumPlusKey(levelNo));
        }

        string lastPlayedKey = $"Level_Last_Played_{levelNo}";
        if (Since(lastPlayedKey).Days == 1)
            Preferences.AddInt(DaysKey(levelNo));
        StampNow(lastPlayedKey);
        return type;
    }

    public static int getEpisodeFromLevel(int levelNo) => UserProfile.instance?.GetEpisodeNumberFromLevelNumber(levelNo, "") ?? 0;

    /// <summary>The retries of the level in the set that the player is in.</summary>
    public static int getRetryCount(int levelNo)
        => UserProfile.instance?.GetLevelData(levelNo, NowPlaying.SetName)?.LevelRetry ?? 0;

    /// <summary>Days since the first attempt, rounded up.</summary>
    public static int levelPlayingDays(int levelNo) => (int)Math.Ceiling(Since(StartKey(levelNo)).TotalDays);

    /// <summary>Whether the player has returned to the level on every day since the first attempt.</summary>
    public static bool isDailyPlaying(int levelNo) => Since(StartKey(levelNo)).Days <= Preferences.GetInt(DaysKey(levelNo));

    /// <summary>A damaged record can name the largest number, so the sum may have no place in an int.</summary>
    public static int getRetryCountForRange(int startLevel, int endLevel)
        => (int)Math.Clamp(Records(startLevel, endLevel).Sum(static level => (long)level.LevelRetry), 0, int.MaxValue);

    /// <summary>How often the variant was chosen; counted only for medium-plus.</summary>
    public static int getRetryCountForLevelType(int levelNo, LevelType levelType)
        => levelType == LevelType.MediumPlus ? Preferences.GetInt(MediumPlusKey(levelNo)) : 0;

    [Dormant("no rule asks for it")]
    public static bool isLevelRangeCompletedWithMinMoves(int startLevel, int endLevel, int minRemainMoveInEachLevel)
        => Records(startLevel, endLevel).All(level => level.RemainingMoves >= minRemainMoveInEachLevel);

    private static AlternateLevelData? RuleOf(int episode) => UserProfile.isRuntimeEpisode
        ? LevelTables.OfRuntimeEpisode(episode)?.AlternateLevelsDetails
        : LevelTables.AlternateLevels(World.Current.Content).ElementAtOrDefault(episode - 1);

    private static bool IsMediumPlusDue(int levelNo) => levelNo == MediumPlusLevel
        && getRetryCountForRange(1, levelNo - 1) <= MostRetriesForMediumPlus
        && getRetryCountForLevelType(levelNo, LevelType.MediumPlus) < MediumPlusLoads;

    private static LevelType Choose(AlternateLevelData rule, int levelNo, int retries)
    {
        if (retries < 1)
            return LevelType.Regular;
        int days = levelPlayingDays(levelNo);
        bool isDaily = isDailyPlaying(levelNo);
        if (!isDaily && days >= rule.alternate_NonDailyPlaying.loadLevelAfterDay)
            return IsMultiple(retries, rule.alternate_NonDailyPlaying.loadLevelInterval) ? LevelType.Alternate : LevelType.Regular;

        var easy = rule.alternateEasyLevels;
        var superEasy = easy.superAlternate_DailyPlaying;
        if (isDaily && days >= superEasy.loadLevelAfterDay && IsMultiple(retries, superEasy.loadLevelInterval))
            return LevelType.SuperEasy;
        var (counts, interval) = UserProfile.GetPurchasedGold() > 0
            ? (easy.AlternateLoadStaticCount_Paying, easy.AlternateLoadInterval_Paying)
            : (easy.AlternateLoadStaticCount, easy.AlternateLoadInterval);
        return counts.Contains(retries) || IsMultiple(retries - counts[^1], interval) ? LevelType.Alternate : LevelType.Regular;
    }

    private static bool IsMultiple(int count, int interval) => count > 0 && interval != 0 && count % interval == 0;

    private static IEnumerable<LevelData> Records(int first, int last)
        => UserProfile.levelDetails?.Where(level => level.LevelNo >= first && level.LevelNo <= last) ?? [];

    private static DateTime? TimeOf(string key) => StoredTime.Read(Preferences.GetString(key));

    /// <summary>Zero when the preference is missing or unreadable.</summary>
    private static TimeSpan Since(string key) => StoredTime.LocalNow - TimeOf(key) ?? TimeSpan.Zero;

    private static void StampNow(string key) => Preferences.SetString(key, StoredTime.Write(StoredTime.LocalNow));

    private static string StartKey(int levelNo) => $"Level_Start_Date_{levelNo}";

    private static string DaysKey(int levelNo) => $"PlayingDays_Level_{levelNo}";

    private static string MediumPlusKey(int levelNo) => $"MP_Level_Count_{levelNo}";
}
