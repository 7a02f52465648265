using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Leagues;

// The entry phase: a player collects the run's entry score in ordinary levels, and joins with it.
public sealed partial class LeagueManager
{
    /// <summary>Each is set on its own: the player has seen this run's entry, has seen its start, has pressed its button.</summary>
    internal const string EntrySeenKey = "League_startScreen", StartSeenKey = "IsShowedLeagueEntryPopup", ButtonPressedKey = "badge_league";

    /// <summary>Set once the booster screen has shown this run's help on stars.</summary>
    internal const string StarHelpSeenKey = "Show_PreviousLevel_Help";

    private const string MinimumScoreKey = "League_MinimumScore", EntryScoreKey = "League_EntryScore", EntryRunKey = "League_EntryRun";

    /// <summary>1 while the entry reward is due, 2 once it is paid.</summary>
    private const string RewardKey = "League_EntryRewardGiven";

    /// <summary>What the device knows of a run besides the player's part in it.</summary>
    private static readonly string[] s_runKeys =
        [UpgradeKey, DegradeKey, MinimumScoreKey, EntryScoreKey, EntryRunKey, EntrySeenKey, StartSeenKey, ButtonPressedKey, StarHelpSeenKey];

    /// <summary>No entry points count in the last hours of a run.</summary>
    public static readonly TimeSpan MinimumTimeFotTournamentEntry = TimeSpan.FromHours(2);

    public static readonly RewardDetails EntryReward = new(GameRewardType.hammer, 1);

    private LeaderBoardTournamentDetails? _entryRun;

    /// <summary>The entry phase has begun, or goes on in this session.</summary>
    public event Action? OnTournamentEntryStart;

    /// <summary>The entry phase has reached its score or closed.</summary>
    public event Action? OnTournamentEntryChanged;

    /// <summary>Won levels count towards the entry score. It stays set until the join has succeeded.</summary>
    public bool DoEntryCountStarted => _entryRun is not null;

    /// <summary>Runs to the end of the run, two hours after the end of the entry phase.</summary>
    public Countdown EntryCountdown => new(_entryRun?.End ?? default);

    public int MinScoreForEntry => Preferences.GetInt(MinimumScoreKey, 20);

    public int CurrentScoreForTournamentEntry => Preferences.GetInt(EntryScoreKey);

    public bool HasEntryScore => CurrentScoreForTournamentEntry >= MinScoreForEntry;

    /// <summary>The entry score and the goal as the player sees them: blast points, or stars.</summary>
    public (int Have, int Goal) EntryProgress
        => (Math.Min(CurrentScoreForTournamentEntry, MinScoreForEntry) / PointsPerEntryUnit, MinScoreForEntry / PointsPerEntryUnit);

    internal int PointsPerEntryUnit => CurrentTournament == LeaderBoardTournaments.Blast ? 1 : LeaguePoints.PerStar;

    public bool doShowEntryScreen => DoEntryCountStarted && !HasEntryScore && !doShowEntryCloseScreen && !Preferences.Has(EntrySeenKey);

    public bool doShowEntryRewardScreen => Running is not null && Preferences.GetInt(RewardKey) == 1;

    public bool doShowEntryCloseScreen { get; private set; }

    public bool doShowStartScreen => Running is { isTournamentStarted: true } && !Preferences.Has(StartSeenKey);

    /// <summary>Looks for the run that is on, unless the player has joined one or is entering one.</summary>
    public void GetLeaderBoardTournamentDetails()
    {
        if (!MayEnterRun || UserProfile.lastUnlokedLevel < FirstLevel)
            return;
        DataBaseManager.instance.GetLeaderBoardTournamentDetails(answer =>
        {
            if (!answer.IsDone || !MayEnterRun)
                return;
            if (answer.Value is not { } run || Preferences.GetString(EntryRunKey, run.Id) != run.Id)
                ResetCurrentTournamentDetails();
            if (answer.Value is { } found)
                LookForOwnRow(found);
        });
    }

    /// <summary>Adds the points of a won level, and joins when they are enough.</summary>
    public void UpdateTournamentEntryScore(int points)
    {
        if (_entryRun is not { } run)
            return;
        if (EntryCountdown.Left <= MinimumTimeFotTournamentEntry)
        {
            doShowEntryCloseScreen = true;
            OnTournamentEntryChanged?.Invoke();
            return;
        }
        bool hadScore = HasEntryScore;
        Preferences.AddInt(EntryScoreKey, points);
        LeaguePoints.MarkBankedAsCounted();
        if (!HasEntryScore)
            return;
        if (!hadScore)
            Preferences.SetInt(RewardKey, 1);
        OnTournamentEntryChanged?.Invoke();
        Running!.CheckTournamentEntry(run);
    }

    /// <summary>Pays the entry reward if it is due.</summary>
    public void GrantEntryReward()
    {
        if (Preferences.GetInt(RewardKey) != 1)
            return;
        Preferences.SetInt(RewardKey, 2);
        UserProfile.instance!.Grant([EntryReward], RewardSource.Prize);
    }

    /// <summary>Hands the points that a five-level event has banked to the tournament that the player has joined.</summary>
    public void IncrementLeagueScoreLevel5()
    {
        foreach (var league in (LeagueController[])[TournamentController.instance, StarTournamentController.instance])
        {
            if (LeaguePoints.UncountedOf(league.Kind) is > 0 and var points)
                league.IncreamentTournamentScore(points);
        }
        LeaguePoints.ClearBanked();
    }

    /// <summary>Forgets the run, not the league. Pays an entry reward still due, or its window would welcome the player to the next run.</summary>
    public void ResetCurrentTournamentDetails()
    {
        GrantEntryReward();
        EndEntryCount();
        DoShowedLeagueWinnerPopup = false;
        ForgetLeaderboard();
        CurrentTournament = LeaderBoardTournaments.None;
        LeaguePoints.Current.OnRunForgotten();
        foreach (string key in s_runKeys)
            Preferences.Delete(key);
    }

    internal void EndEntryCount() => (_entryRun, doShowEntryCloseScreen) = (null, false);

    /// <summary>Starts or resumes the entry phase of a run that the player has not joined.</summary>
    internal void StartEntryCount(LeaderBoardTournamentDetails run)
    {
        SetTournamentPrefs(run);
        CurrentTournament = KindOf(run);
        _entryRun = run;
        if (!HasEntryScore)
        {
            OnTournamentEntryStart?.Invoke();
            return;
        }
        if (!Preferences.Has(RewardKey))
            Preferences.SetInt(RewardKey, 1);
        Running!.CheckTournamentEntry(run);
        OnTournamentEntryChanged?.Invoke();
    }

    /// <summary>A player whose join is still missing looks again, and so does one whose entry run has ended.</summary>
    private bool MayEnterRun => TournamentController.instance.TournamentId == 0 && StarTournamentController.instance.TournamentId == 0
        && (EntryCountdown.IsOver || HasEntryScore);

    private static LeaderBoardTournaments KindOf(LeaderBoardTournamentDetails run) => Enum.Parse<LeaderBoardTournaments>(run.TournamentName);

    private void LookForOwnRow(LeaderBoardTournamentDetails run)
        => DataBaseManager.instance.GetSlotRow(SlotTables.League, ExtentionMenthods.TryParseInt(run.Id, 0), answer =>
        {
            if (!answer.IsDone || !MayEnterRun)
                return;
            if (answer.Value is not { } row)
            {
                StartEntryCount(run);
            }
            else if (row.TournamentName == run.TournamentName)
            {
                SetTournamentPrefs(run);
                ControllerOf(KindOf(run)).TakeOver(row);
            }
        });

    private void SetTournamentPrefs(LeaderBoardTournamentDetails run)
    {
        Preferences.SetString(EntryRunKey, run.Id);
        Preferences.SetInt(MinimumScoreKey, run.MinimumScore);
        SetUpGradeAndDeGradeValues(run.UpgradeValue, run.DegradeValue);
    }
}
