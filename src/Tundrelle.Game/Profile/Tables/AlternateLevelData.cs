namespace Tundrelle.Game.Profile.Tables;

/// <summary>When the levels of one episode are labelled as an easier variant.</summary>
/// <param name="LevelNos">The levels that the rule applies to.</param>
/// <param name="alternate_NonDailyPlaying">For a player who has skipped a day on the level.</param>
/// <param name="alternateEasyLevels">For a player who returns every day, or is still within the first days.</param>
public sealed record AlternateLevelData(int EpisodeNo, NumberList LevelNos, DayRule alternate_NonDailyPlaying, AlternateEasyLevels alternateEasyLevels)
{
    public bool IsMalformed
        => LevelNos.IsMalformed || alternateEasyLevels.AlternateLoadStaticCount.IsMalformed || alternateEasyLevels.AlternateLoadStaticCount_Paying.IsMalformed;
}

/// <param name="loadLevelAfterDay">Days since the first attempt from which the rule applies.</param>
/// <param name="loadLevelInterval">It applies at every multiple of this many retries; 0 for never.</param>
public sealed record DayRule(int loadLevelAfterDay, int loadLevelInterval);

/// <param name="AlternateLoadStaticCount">The retry counts that get the alternate variant.</param>
/// <param name="AlternateLoadInterval">After the last of those, the interval between further ones.</param>
/// <param name="superAlternate_DailyPlaying">When the super-easy variant replaces it.</param>
public sealed record AlternateEasyLevels(
    NumberList AlternateLoadStaticCount,
    int AlternateLoadInterval,
    NumberList AlternateLoadStaticCount_Paying,
    int AlternateLoadInterval_Paying,
    DayRule superAlternate_DailyPlaying);
