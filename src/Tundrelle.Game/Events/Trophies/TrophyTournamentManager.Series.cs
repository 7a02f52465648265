using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Trophies;

// The series of wins.
public sealed partial class TrophyTournamentManager
{
    public const int LongestSeries = 5;

    /// <summary>The wins and the level of the last one, such as "5_40".</summary>
    private const string SeriesKey = StoredKeys.TrophyStatus;

    /// <summary>The level that is being played.</summary>
    private const string LevelKey = "TrophyLevelStatus";

    /// <summary>After this many wins with the gold crown the player is reported as a holder of it, once in a session.</summary>
    private const int ReportedWins = 5;

    private int _winsWithGold;
    private int _reportedSession = -1;

    /// <summary>The series as the trophy screen last showed it. After a win or a loss the stored one is ahead.</summary>
    public int TrophyStatusCount { get; set; }

    /// <summary>A loss has cleared the series, and the map has yet to show it.</summary>
    public bool isLossTrophy { get; internal set; }

    /// <summary>The crown's powers come into the current level: it is the newest one on the map.</summary>
    public bool IsCrownInPlay => IsOnMapLevel && GetTrophyStatus() > 0 && IsNewest(UserProfile.CurrentLevel);

    private bool IsOnMapLevel => isTrophyRunning && NowPlaying.IsRegular;

    private bool CountsLevels => IsOnMapLevel && Preferences.Has(SeenKey);

    /// <summary>0 for none, 1 bronze, 2 silver, 3 gold.</summary>
    public static int CrownOf(int wins) => Math.Clamp((wins + 1) / 2, 0, 3);

    /// <summary>The stored wins in a row.</summary>
    public int GetTrophyStatus() => SeriesPart(0);

    public int GetLastTrophyLevel() => SeriesPart(1);

    /// <summary>The crown of the stored series, or else of the one that was last shown.</summary>
    public int GetCurrentTrophyNO(bool isUpdated) => CrownOf(isUpdated ? GetTrophyStatus() : TrophyStatusCount);

    /// <summary>Losing the current level would cost the crown.</summary>
    public bool isTrophyProgressStart() => IsOnMapLevel && TrophyStatusCount > 0 && IsNewest(UserProfile.CurrentLevel);

    internal void MarkLevelStart(int levelNo)
    {
        if (CountsLevels && !Preferences.Has(LevelKey))
            Preferences.SetInt(LevelKey, levelNo);
    }

    internal void SetTrophyLevelSatus(int levelNo)
    {
        if (!CountsLevels)
            return;
        bool isFirst = TrophyStatusCount == 0 && !Preferences.Has(SeriesKey) && levelNo >= UserProfile.lastUnlokedLevel;
        if (!isFirst && Preferences.GetInt(LevelKey) != levelNo)
            return;
        Preferences.Delete(LevelKey);
        if (!IsNewest(levelNo))
            return;
        if (GetTrophyStatus() >= LongestSeries)
            CountWinWithGold();
        Preferences.SetString(SeriesKey, $"{Math.Min(GetTrophyStatus() + 1, LongestSeries)}_{levelNo}");
    }

    internal void ResetTrophyLevelSatus(int levelNo)
    {
        if (!CountsLevels || TrophyStatusCount <= 0 || !Preferences.Has(SeriesKey))
            return;
        Preferences.Delete(LevelKey);
        _winsWithGold = 0;
        if (!IsNewest(levelNo))
            return;
        isLossTrophy = true;
        Preferences.Delete(SeriesKey);
    }

    /// <summary>Closing the game in the newest level breaks the series.</summary>
    private void RestoreSeries()
    {
        if (Preferences.GetInt(LevelKey) >= UserProfile.lastUnlokedLevel)
            Preferences.Delete(SeriesKey);
        Preferences.Delete(LevelKey);
        TrophyStatusCount = GetTrophyStatus();
    }

    private bool IsNewest(int levelNo) => levelNo > GetLastTrophyLevel() && levelNo >= UserProfile.lastUnlokedLevel;

    private int SeriesPart(int index)
        => Preferences.GetString(SeriesKey).Split('_') is [_, _, ..] parts ? ExtentionMenthods.TryParseInt(parts[index], 1) : 0;

    private void CountWinWithGold()
    {
        int session = SessionManager.instance.SessionCount;
        if (_reportedSession == session || ++_winsWithGold < ReportedWins)
            return;
        (_reportedSession, _winsWithGold) = (session, 0);
        FirebaseController.analytics.SetUserProperty_New("trophy", $"{Preferences.AddInt("trophy_userproperty_count")}");
    }
}
