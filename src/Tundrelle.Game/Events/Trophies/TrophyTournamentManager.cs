using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>The trophy tournament: wins in a row on the newest level earn a crown, which brings free powers into each such level.</summary>
public sealed partial class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    /// <summary>1 once the player has seen the trophy screen since the game was started. While it is absent no level counts.</summary>
    internal const string SeenKey = "TrophyTournamentPopup";

    internal const string BadgeKey = "badge_trophy";

    private const string StartedKey = "TrophyTournamentStarted";
    private const string StartKey = "TrophyTournamentStartTime";
    private const string EndKey = "TrophyTournamentEndTime";
    private const string DeviceEndKey = "TrophyEventCompleteUnbiased";
    private const string RewardsKey = "TrophyTournamentStartReward";

    /// <summary>True when the tournament starts or is restored, false when it ends.</summary>
    public event Action<bool>? TrophyTournamentStartStopEvent;

    public bool isTrophyRunning => IsUnlocked && Trophy_Timer.instance.TrophyTime > 0;

    private static bool IsUnlocked => UserProfile.lastUnlokedLevel > FirebaseController.remoteConfig.trophy_tournament_min_level;

    /// <summary>A crown's powers come into the next new level. At the last one they could never be had.</summary>
    private static bool HasLevelsAhead => UserProfile.lastUnlokedLevel < UserProfile.TotalLevels;

    private static List<TournamentTypes> Active => TournamentManager.instance.CurrentActiveTournaments;

    private Preferences Preferences => World.Preferences;

    /// <summary>The powers of a crown: 1 bronze, 2 silver, 3 gold.</summary>
    public List<RewardDetails> RewardsOf(int crown)
        => DataBaseManager.GetRewardsList(Preferences.GetString(RewardsKey).Split(';').ElementAtOrDefault(crown - 1)?.Split(',') ?? []);

    /// <summary>Joins the run that is on, unless the player is in one.</summary>
    public void CheckForTournament()
    {
        if (!IsUnlocked || !HasLevelsAhead || Preferences.GetInt(StartedKey) != 0)
            return;
        DataBaseManager.instance.GetTrophyTournamentDetails(answer =>
        {
            if (answer is { IsDone: true, Value: { } run } && Preferences.GetInt(StartedKey) == 0)
                StartTropyTournament(run);
        });
    }

    public void StartTropyTournament(TrophyTournamentDetails details)
    {
        if (!IsUnlocked)
            return;
        EndTrophyTournamentEvent();
        var left = details.End - IpAddressManager.instance.GetCurrentServerTime();
        if (left <= TimeSpan.Zero)
            return;
        Preferences.SetString("TrophyTournamentId", $"{details.Id}");
        Preferences.SetInt(StartedKey, 1);
        Preferences.SetString(StartKey, details.StartDate);
        Preferences.SetString(EndKey, StoredTime.Write(details.End));
        Preferences.SetString(DeviceEndKey, StoredTime.Write(World.UtcNow + left));
        Preferences.SetString(RewardsKey, details.Rewards);
        DataBaseManager.instance.UpdateTrophyTournamentUserCount(details.Id);
        DataBaseManager.instance.UpdateUserTournamentCount("Trophy_Tournament");
        Run(left);
    }

    /// <summary>Restores the stored tournament at the start of the game. Its screen is then due again.</summary>
    public void InitTrophyTournament()
    {
        RestoreSeries();
        if (Preferences.Has(SeenKey))
            Preferences.SetInt(SeenKey, 0);
        if (!IsUnlocked || !Preferences.Has(EndKey))
            return;
        var left = UserProfile.instance!.RestoreEventTime(Preferences.GetString(EndKey), DeviceEndKey);
        if (left > TimeSpan.Zero)
            Run(left);
        else
            EndTrophyTournamentEvent();
    }

    /// <summary>Forgets the tournament and the series.</summary>
    public void EndTrophyTournamentEvent()
    {
        FirebaseController.analytics.SetUserProperty(UserProperty.EventPlayers, UserPropertyType.Trophy);
        (TrophyStatusCount, isLossTrophy) = (0, false);
        Preferences.SetInt(StartedKey, 0);
        foreach (string key in (string[])[StartKey, EndKey, DeviceEndKey, RewardsKey, SeenKey, SeriesKey, LevelKey, BadgeKey])
            Preferences.Delete(key);
        Active.Remove(TournamentTypes.TrophyTournament);
        Trophy_Timer.instance.StopTimer();
        TrophyTournamentStartStopEvent?.Invoke(false);
    }

    private void Run(TimeSpan left)
    {
        if (!Active.Contains(TournamentTypes.TrophyTournament))
            Active.Add(TournamentTypes.TrophyTournament);
        Trophy_Timer.instance.StartTrophyTimer(left);
        TrophyTournamentStartStopEvent?.Invoke(true);
    }
}
