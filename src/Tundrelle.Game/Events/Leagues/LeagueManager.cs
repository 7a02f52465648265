using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>The player's league, the entry phase of a run, and the limits that turn a final rank into a move.</summary>
public sealed partial class LeagueManager
{
    private const string LeagueKey = StoredKeys.CurrentLeagueStatus;

    /// <summary>Holds the player's id from a change of league until the profile row has the new league.</summary>
    private const string UnsentKey = "League_Unsent";

    private const string MoveKey = "League_ChangeStatusTo", MovedFromKey = "League_ChangeStatusFrom";

    public static LeagueManager instance => World.Current.Shared<LeagueManager>();

    /// <summary>The last unlocked level at which the leagues open.</summary>
    public static int FirstLevel => FirebaseController.remoteConfig.league_tournament_min_level + 1;

    public LeagueType CurrentLeagueType => ((LeagueType)Preferences.GetInt(LeagueKey)).Moved(0);

    /// <summary>The kind of the run that the player is entering, playing or has to claim.</summary>
    public LeaderBoardTournaments CurrentTournament { get; private set; } = LeaderBoardTournaments.None;

    /// <summary>The controller of <see cref="CurrentTournament"/>.</summary>
    public LeagueController? Running => CurrentTournament == LeaderBoardTournaments.None ? null : ControllerOf(CurrentTournament);

    /// <summary>The winner window was shown; the map offers it again only after the next sync.</summary>
    public bool DoShowedLeagueWinnerPopup { get; set; }

    /// <summary>A move that was made and not yet shown: the league before it, and +1, 0 or -1.</summary>
    public (LeagueType From, int Steps)? UnseenMove
        => Preferences.Has(MoveKey) ? (((LeagueType)Preferences.GetInt(MovedFromKey)).Moved(0), Preferences.GetInt(MoveKey)) : null;

    private static Preferences Preferences => World.Current.Preferences;

    public static LeagueController ControllerOf(LeaderBoardTournaments kind)
        => kind == LeaderBoardTournaments.Blast ? TournamentController.instance : StarTournamentController.instance;

    public void SetCurrentTournament(LeaderBoardTournaments kind) => CurrentTournament = kind;

    /// <summary>Resumes the stored run or looks for a new one.</summary>
    public void CheckForTournaments()
    {
        if (UserProfile.lastUnlokedLevel < FirstLevel)
            return;
        DoShowedLeagueWinnerPopup = false;
        ControllerOf(StarTournamentController.instance.TournamentId != 0 ? LeaderBoardTournaments.Star : LeaderBoardTournaments.Blast).InitTournament();
    }

    /// <summary>Takes the league of a merged profile row, unless the device knows a newer one.</summary>
    public void OnProfileMerged(Row profile)
    {
        if (Preferences.GetString(UnsentKey) == UserProfile.uniqueId)
            SetLeague(CurrentLeagueType);
        else if (LeagueExtensions.ReadLeague(profile.Text(DataBaseManager.CurrentLeague)) is { } league)
            Preferences.SetInt(LeagueKey, (int)league);
    }

    public void MarkMoveSeen()
    {
        Preferences.Delete(MoveKey);
        Preferences.Delete(MovedFromKey);
    }

    /// <summary>
    /// Another person begins in the first league, unless they have left one on this device or their profile row names one. A guest who joins
    /// their own account keeps theirs.
    /// </summary>
    internal void OnUserChanged(bool isAnotherUser)
    {
        string[] keys = [LeagueKey, UnsentKey, MoveKey, MovedFromKey, RewardKey, .. s_runKeys];
        if (isAnotherUser)
        {
            PersonalValues.PutAside(Preferences, DataBaseManager.instance.FormerPlayerId, keys);
            LeaguePoints.ClearBanked();
        }
        TournamentController.instance.ChangePlayer(isAnotherUser);
        StarTournamentController.instance.ChangePlayer(isAnotherUser);
        PersonalValues.TakeUp(Preferences, UserProfile.uniqueId, keys);
    }

    /// <summary>Stores the league that a claimed run leads to. Repeating it, on any device, gives the same league.</summary>
    internal void Move(LeagueType from, int steps)
    {
        Preferences.SetInt(MovedFromKey, (int)from);
        Preferences.SetInt(MoveKey, steps);
        SetLeague(from.Moved(steps));
    }

    internal void SetLeague(LeagueType league)
    {
        Preferences.SetInt(LeagueKey, (int)league);
        Preferences.SetString(UnsentKey, UserProfile.uniqueId);
        DataBaseManager.instance.UpdateUserLeagueStatus($"{league}", status =>
        {
            if (status == RequestStatus.Success && league == CurrentLeagueType)
                Preferences.Delete(UnsentKey);
        });
    }
}
