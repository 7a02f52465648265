using System.Globalization;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>The five- or ten-level tournament that is on: finds it, keeps it in the preferences, and ends it.</summary>
public sealed partial class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    private const string DetailsKey = "LevelTournamentDetails";
    private const string RewardsKey = "LevelTournamentRewardsDetails";
    private const string IdKey = "LevelTournamentId";
    private const string EndKey = "LevelTournamentEndTime";
    private const string DeviceEndKey = "LevelEventCompleteUnbiased";

    /// <summary>The end again. It outlives a completed tournament, whose repeats need it.</summary>
    private const string StatusKey = "LevelTournamentStatus";

    /// <summary>1 until the cloud has counted the completion.</summary>
    private const string CompletedKey = StoredKeys.LevelTournamentCompleted;

    /// <summary>Present once the player knows of the run.</summary>
    private const string PopupKey = "LevelTournamentPopup";

    private static readonly TimeSpan s_shortestRun = TimeSpan.FromHours(2);
    private static readonly TimeSpan s_shortestAnnounced = TimeSpan.FromSeconds(10);

    /// <summary>A run has started or was restored (true), or its time is over (false).</summary>
    public event Action<TournamentTypes, bool>? OnTournamentStartEvent;

    /// <summary>The run that is on, or whose repeat is awaited.</summary>
    public LevelTournament? CurrentTournamentDetails { get; private set; }

    /// <summary>A run is on and can be played.</summary>
    public bool IsTournamentActivated { get; private set; }

    public bool IsStartPopupDue => IsTournamentActivated && !Preferences.Has(PopupKey) && Timer.Left > s_shortestAnnounced;

    /// <summary>The row in the cloud of the tournament that was joined last.</summary>
    public int EventId => ExtentionMenthods.TryParseInt(Preferences.GetString(IdKey), 0);

    private static TournamentManager Tournaments => TournamentManager.instance;

    private static LevelTournamentTimer Timer => LevelTournamentTimer.instance;

    private static bool IsPlayerAdmitted => UserProfile.lastUnlokedLevel > FirebaseController.remoteConfig.level_tournament_min_level;

    private Preferences Preferences => World.Preferences;

    /// <summary>Repeats a report of completion that has not arrived, and then looks for a new tournament.</summary>
    public void CheckForTournament()
    {
        if (!IsPlayerAdmitted)
            return;
        // An order that is delivered at the start brings a sync before the stored run is restored, and a new one would overwrite it.
        InitLevelTournament();
        if (Preferences.GetInt(CompletedKey) == 1)
            DataBaseManager.instance.UpdateLevelTournamentCompleteUser(EventId, _ => GetLevelTournamentDetails());
        else
            GetLevelTournamentDetails();
    }

    /// <summary>Starts the tournament of a row, unless it is about to end or names no known kind.</summary>
    public void StartLevelTournament(LevelTournamentDetails row)
    {
        var kind = row.EventType != "Random" ? LevelTournament.KindOf(row.EventType) : World.Inbox.Chance.Coin() ? TournamentTypes.Level_5 : TournamentTypes.Level_10;
        if (!IsPlayerAdmitted || kind is not { } type)
            return;
        EndLevelTournamentEvent();
        // A run that is too short to start uses up its level set, too.
        var (left, set) = (row.End - World.UtcNow, Tournaments.GetNewLevelSlotId(type));
        if (!IsLongEnough(left))
            return;
        Preferences.SetString(IdKey, row.Id.ToString(CultureInfo.InvariantCulture));
        DataBaseManager.instance.UpdateLevelTournamentUserCount(row.Id);
        var run = new LevelTournament(type, set, row.StartDate, row.EndDate, row.Rewards);
        Begin(run, left);
        ReportStartOnce(run);
    }

    /// <summary>Restores the stored run or the wait for its repeat.</summary>
    public void InitLevelTournament()
    {
        if (!IsPlayerAdmitted || CurrentTournamentDetails is not null)
            return;
        if (Preferences.Has(DetailsKey + RepeatSuffix))
        {
            InitLevelTournament_Repeat();
        }
        else if (Load("") is { } run && RestoreTimeLeft() is var left && (left > TimeSpan.Zero || IsWonRun(run)))
        {
            Activate(run, left);
            ReportStartOnce(run);
        }
        else if (Preferences.Has(DetailsKey))
        {
            HandOverPoints();
            EndLevelTournamentEvent();
        }
    }

    /// <summary>Keeps the start popup from being queued again.</summary>
    public void MarkAnnounced() => Preferences.SetInt(PopupKey, 1);

    /// <summary>Forgets the run and its progress, and leaves its map. A prepared repeat and the order of the levels stay stored.</summary>
    public void StopTournament()
    {
        LeaveTournamentLevels();
        (IsTournamentActivated, CurrentTournamentDetails) = (false, null);
        Tournaments.ListLevelTournament(TournamentTypes.None);
        ForgetRun();
    }

    /// <summary>Ends the tournament together with its repeats.</summary>
    public void EndLevelTournamentEvent()
    {
        StopTournament();
        LevelTournamentTimer_Repeat.instance.StopTimer();
        Tournaments.ForgetLevelOrder();
        Delete(EndKey, PopupKey, DetailsKey + RepeatSuffix, RewardsKey + RepeatSuffix, TournamentManager.RepeatStatusKey, RepeatStartKey, DeviceRepeatStartKey);
    }

    /// <summary>
    /// The time is over. A player who is inside stays until the closed popup or the way back has led out, and a won run until it is paid.
    /// </summary>
    internal IEnumerator<Wait> CloseTournament()
    {
        if (CurrentTournamentDetails is { } run)
            OnTournamentStartEvent?.Invoke(run.tournamentType, false);
        yield return Wait.Until(() => !NowPlaying.IsTournament && !IsWon);
        HandOverPoints();
        EndExpiredTournament();
    }

    /// <summary>Ends the run, but keeps its kind listed: the game looks for no other tournament before its next start.</summary>
    internal void EndExpiredTournament()
    {
        if (CurrentTournamentDetails is not { tournamentType: var type })
            return;
        EndLevelTournamentEvent();
        Tournaments.ListLevelTournament(type);
    }

    /// <summary>Makes a run the playable one, without storing it.</summary>
    internal void Activate(LevelTournament run, TimeSpan left)
    {
        Register(run, left);
        IsTournamentActivated = true;
        Tournaments.GetHardLevelDetails(run.levelSlot, run.tournamentType);
        OnTournamentStartEvent?.Invoke(run.tournamentType, true);
    }

    /// <summary>Credits what levels have banked in a run whose time runs out away from its map. The routines do that in their first step.</summary>
    private void HandOverPoints()
    {
        foreach (var bank in PointBank.All(World).Where(static bank => bank.Total > 0 && bank.IsRunning()))
            Start(bank.HandOver());
    }

    private static bool IsLongEnough(TimeSpan left) => left >= s_shortestRun || left > TimeSpan.Zero && IpAddressManager.instance.blockLoggingData;

    private void GetLevelTournamentDetails()
    {
        if (Tournaments.GetCurrentLevelTournament() != TournamentTypes.None)
            return;
        DataBaseManager.instance.GetLevelTournamentDetails(answer =>
        {
            // A tournament is joined once on a device, however the clock is set and whoever plays.
            if (answer is { IsDone: true, Value: { } row } && CurrentTournamentDetails is null && row.Id != EventId)
                StartLevelTournament(row);
        });
    }

    private void Begin(LevelTournament run, TimeSpan left)
    {
        foreach (string key in new[] { StatusKey, EndKey, DeviceEndKey })
            Preferences.SetString(key, StoredTime.Write(World.UtcNow + left));
        Store(run, "");
        DataBaseManager.instance.UpdateUserTournamentCount($"{run.tournamentType}_Tournament");
        Activate(run, left);
    }

    private void Register(LevelTournament run, TimeSpan left)
    {
        CurrentTournamentDetails = run;
        Tournaments.ListLevelTournament(run.tournamentType);
        Timer.StartTimer(left);
    }

    private void ReportStartOnce(LevelTournament run)
    {
        string key = $"LevelEvent_Endtime_{run.tournamentType}";
        if (Preferences.GetString(key) == run.endTime)
            return;
        Preferences.SetString(key, run.endTime);
        run.ReportStart();
    }

    private TimeSpan RestoreTimeLeft() => UserProfile.instance!.RestoreEventTime(Preferences.GetString(StatusKey), DeviceEndKey);

    private LevelTournament? Load(string suffix) => LevelTournament.Read(Preferences.GetString(DetailsKey + suffix), Preferences.GetString(RewardsKey + suffix));

    private void Store(LevelTournament run, string suffix)
    {
        Preferences.SetString(DetailsKey + suffix, run.Write());
        Preferences.SetString(RewardsKey + suffix, run.rewardText);
    }

    private void Delete(params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
            Preferences.Delete(key);
    }
}
