using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;

namespace Tundrelle.Game.Events.LevelTournaments;

// The player's way through the levels of a run. Their records are a set of the profile that bears the kind's name.
public sealed partial class LevelTournamentManager
{
    private const string StartedKey = "Tournament_LevelStarted";
    private const string WonKey = "Tournament_LevelCompleted";

    /// <summary>The level to play next, while the player is inside.</summary>
    public static int CurrentLevelProgress => UserProfile.Theme_lastUnlokedLevel;

    /// <summary>The last level is won; the rewards are paid when the map opens the complete popup.</summary>
    public bool IsWon => CurrentTournamentDetails is { } run && IsWonRun(run);

    /// <summary>The button on the map shows a badge until this preference is 1.</summary>
    public static string BadgeKey(int levels) => $"badge_level_{levels}";

    public void SetLevelStatus(int currentProgress, bool IsCompleted)
    {
        Preferences.SetInt(StartedKey, currentProgress);
        if (IsCompleted)
            Preferences.SetInt(WonKey, currentProgress);
    }

    /// <summary>Takes the player to the run's own map. A five-level run whose last level was left unfinished begins anew.</summary>
    public void StartTournamentLevels()
    {
        if (!IsTournamentActivated || CurrentTournamentDetails is not { } run)
            return;
        MarkAnnounced();
        if (run.tournamentType == TournamentTypes.Level_5 && Preferences.GetInt(StartedKey) != Preferences.GetInt(WonKey))
            DeleteLevelProgress_Tournament();
        NowPlaying.IsThemeEpisode = false;
        NowPlaying.Tournament = new(run.totalLevels, run.levelSlot.Set, run.levelSlot.Group, Tournaments.isRepeatMode)
        {
            RandomlevelDetails = Tournaments.RandomlevelDetails,
            HardLevels = Tournaments.HardLevels,
        };
        UserProfile.TotalThemeLevles = run.totalLevels;
        LoadRecords();
        UserProfile.CurrentLevel = CurrentLevelProgress;
        EpisodeScreenManager.Resetdata();
        EpisodeScreenManager.ClearPopups();
        EpisodeScreenManager.instance?.RestartEntry();
    }

    /// <summary>Leaves the tournament's levels: the next entry of the map shows the regular ones.</summary>
    public static void LeaveTournamentLevels()
    {
        NowPlaying.Tournament = null;
        EpisodeScreenManager.EpisodeData.ResetEventProgress = 0;
    }

    /// <summary>Puts the run back to its first level, and forfeits the points that it has banked.</summary>
    public void DeleteLevelProgress_Tournament()
    {
        UserProfile.instance?.DeleteThemeLevels(nameof(TournamentTypes.Level_5), nameof(TournamentTypes.Level_10));
        Delete(StartedKey, WonKey, Leagues.LeaguePoints.CountedKey);
        foreach (var bank in PointBank.All(World))
            bank.Clear();
        LoadRecords();
    }

    private bool IsWonRun(LevelTournament run) => Preferences.GetInt(WonKey) == run.totalLevels;

    private static void LoadRecords()
    {
        if (NowPlaying.Tournament is { } run)
            UserProfile.instance?.GetThemeLevelDetails(run.Name);
    }

    private void ForgetRun()
    {
        DeleteLevelProgress_Tournament();
        Delete(DetailsKey, RewardsKey, BadgeKey(5), BadgeKey(10));
    }
}
