using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Events.LevelTournaments;

// A won run pays its rewards. While enough time is left, the same set comes back after a wait.
public sealed partial class LevelTournamentManager
{
    private const string RepeatSuffix = "_Repeat";
    private const string RepeatStartKey = "LevelTournament_RepeatModeStartTime";
    private const string DeviceRepeatStartKey = "LevelTournament_RepeatModeStartTime_Unbiased";
    private const string VideoKey = "LevelTournament_repeat_watchVideo";

    public bool IsRepeatAwaited => CurrentTournamentDetails is not null && !IsTournamentActivated;

    private static TimeSpan RepeatWait => TimeSpan.FromSeconds(Constants.LT_RepeatModeStartSeconds - 60);

    private static bool MayRepeat => Constants.LevelTournamentWithRepeatMode && Tournaments.RepeatModeCount < TournamentManager.MostRepeats
        && Timer.Left.TotalSeconds > Constants.LT_RepeatModeStartSeconds + Constants.LT_EndSecondsbeforEndTime;

    /// <summary>Pays the run's rewards and forgets it in one step, so that a kill neither loses nor repeats them.</summary>
    public void CompleteTournament()
    {
        if (!IsTournamentActivated || CurrentTournamentDetails is not { } run)
            return;
        UserProfile.instance?.Grant(run.rewards, RewardSource.Prize);
        Tournaments.ReleaseLevelSlot(run.tournamentType);
        run.ReportCompletion();
        Preferences.SetInt(CompletedKey, 1);
        DataBaseManager.instance.UpdateLevelTournamentCompleteUser(EventId);
        if (!MayRepeat)
        {
            EndLevelTournamentEvent();
            return;
        }
        StopTournament();
        Store(run, RepeatSuffix);
        Tournaments.SetLTRepeatModeStatus(Preferences.GetString(EndKey));
        StoreRepeatStart(RepeatWait);
    }

    /// <summary>Begins or resumes the wait for a stored repeat, or starts it when the wait is over.</summary>
    public void InitLevelTournament_Repeat()
    {
        if (!Preferences.Has(DetailsKey + RepeatSuffix))
            return;
        if (Load(RepeatSuffix) is not { } run || RestoreTimeLeft() is not { Ticks: > 0 } left)
        {
            EndLevelTournamentEvent();
            return;
        }
        Register(run, left);
        var wait = UserProfile.instance!.GetEventCompletionTime(Preferences.GetString(RepeatStartKey), DeviceRepeatStartKey) - World.UtcNow;
        if (wait > RepeatWait)
        {
            // The clock was set back.
            wait = RepeatWait;
            StoreRepeatStart(wait);
        }
        if (wait > TimeSpan.Zero)
            LevelTournamentTimer_Repeat.instance.StartTimer(wait);
        else
            StartLevelTournament_Repeat();
    }

    /// <summary>Starts the awaited repeat, or ends the tournament when too little of it is left.</summary>
    /// <param name="isAnnounced">The player is on the way in and needs no start popup.</param>
    public void StartLevelTournament_Repeat(bool isAnnounced = false)
    {
        if (!IsRepeatAwaited)
            return;
        if (Timer.Left.TotalSeconds <= Constants.LT_MinSeconds || !IsLongEnough(Timer.Left))
        {
            EndLevelTournamentEvent();
            return;
        }
        var run = CurrentTournamentDetails! with { startTime = Preferences.GetString(RepeatStartKey) };
        if (Preferences.GetInt(VideoKey) == 0)
            run.ReportRepeat("time");
        Delete(PopupKey, VideoKey, DetailsKey + RepeatSuffix, RewardsKey + RepeatSuffix);
        if (isAnnounced)
            MarkAnnounced();
        Begin(run, RestoreTimeLeft());
        run.ReportStart();
    }

    /// <summary>The player has watched a video: one second of the wait is left, even after a restart.</summary>
    public void SkipRepeatWait()
    {
        if (!IsRepeatAwaited)
            return;
        var rest = TimeSpan.FromSeconds(1);
        Preferences.SetInt(VideoKey, 1);
        StoreRepeatStart(rest);
        LevelTournamentTimer_Repeat.instance.StartTimer(rest);
        CurrentTournamentDetails!.ReportRepeat("video");
    }

    private void StoreRepeatStart(TimeSpan wait)
    {
        foreach (string key in new[] { RepeatStartKey, DeviceRepeatStartKey })
            Preferences.SetString(key, StoredTime.Write(World.UtcNow + wait));
    }
}
