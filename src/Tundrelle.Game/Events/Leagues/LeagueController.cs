using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>The player's part in a league tournament, from the end of the entry phase to the claim.</summary>
public abstract class LeagueController(LeaderBoardTournaments kind, string keyPrefix, Table prizes) : SlotTournament(keyPrefix, SlotTables.League)
{
    public LeaderBoardTournaments Kind => kind;

    /// <summary>The preference that holds the rescue warning's check box, as 0 or 1. It is cleared whenever a run is joined or resumed.</summary>
    internal string RescueKey => kind == LeaderBoardTournaments.Star ? "StarTournamentShowRescue" : "TournamentShowRescue";

    protected override string PrizeKey => $"League_{kind}_Rewards";

    private static LeagueManager Manager => LeagueManager.instance;

    /// <summary>Prize and move follow from the league in which the run was played.</summary>
    private LeagueType League => LeagueExtensions.ReadLeague(OwnRow?.League ?? "") ?? Manager.CurrentLeagueType;

    /// <summary>Joins with the points of the entry phase.</summary>
    internal void CheckTournamentEntry(LeaderBoardTournamentDetails run)
        => Join(SlotApplication.ForLeague(run, $"{League}", (int)League, UserName, Manager.CurrentScoreForTournamentEntry));

    /// <summary>Goes on with a row that another device has written.</summary>
    internal void TakeOver(SlotRow row) => Resume(row);

    protected override void Discover() => Manager.GetLeaderBoardTournamentDetails();

    protected override void AskForPrize(int rank, Action<Answer<string>> then) => Cloud.GetLeagueRewardsData(prizes, rank, $"{League}", then);

    protected override void OnRowLoaded(SlotRow row)
    {
        Manager.SetCurrentTournament(kind);
        if (League != Manager.CurrentLeagueType)
            Manager.SetLeague(League);
    }

    protected override void OnStarted(bool isNew)
    {
        // Wins between a join and its answer, or after a lost answer, still counted as entry points.
        if (Manager.CurrentScoreForTournamentEntry - TournamentTotalScore is > 0 and var missing)
            IncreamentTournamentScore(missing);
        Manager.EndEntryCount();
        Preferences.Delete(RescueKey);
        Manager.ShowLeaderboardAfterLevel();
        if (!isNew)
        {
            Manager.ShowLeaderboard();
            return;
        }
        FirebaseController.analytics.Log_LeagueUserCount($"{League}");
        Cloud.UpdateUserTournamentCount($"{kind}_Tournament");
    }

    protected override void OnCompleted()
    {
        LeaguePoints.ClearBanked();
        Manager.EndEntryCount();
        Manager.ForgetLeaderboard();
        FirebaseController.analytics.SetUserProperty(UserProperty.EventPlayers, kind == LeaderBoardTournaments.Blast ? UserPropertyType.Blast : UserPropertyType.Star);
    }

    protected override void OnClaimed() => Manager.Move(League, Manager.GetMove(UserRank, lstTournamentPlayersDetails.Count));

    protected override void OnReset() => Manager.ResetCurrentTournamentDetails();
}

/// <summary>The blast tournament.</summary>
public sealed class TournamentController() : LeagueController(LeaderBoardTournaments.Blast, "", Schema.BlastPrizes)
{
    public static TournamentController instance => World.Current.Shared<TournamentController>();
}

/// <summary>The star tournament.</summary>
public sealed class StarTournamentController() : LeagueController(LeaderBoardTournaments.Star, "Star", Schema.StarPrizes)
{
    /// <summary>What the rescue warning multiplies the stars at stake by.</summary>
    public const int ScoreMultiplier = 10;

    public static StarTournamentController instance => World.Current.Shared<StarTournamentController>();
}
