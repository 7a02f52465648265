using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Events.Season;

/// <summary>The player's part in the season tournament, whose score is the number of ghosts cleared in new levels.</summary>
public sealed class CandyTournamentController() : SlotTournament("Candy", SlotTables.Season)
{
    /// <summary>The rank that the player's row climbs from.</summary>
    internal const string ShownRankKey = "TournamentUserRank";

    /// <summary>The reward groups of the joined season, separated by ";".</summary>
    private const string RewardsKey = "CandyTournament_Rewards";

    /// <summary>The last rank of each reward group.</summary>
    private static readonly int[] s_groupEnds = [1, 2, 3, 6, RewardRanks];

    private bool _isRankUnsaved;

    public static CandyTournamentController instance => World.Current.Shared<CandyTournamentController>();

    /// <summary>The season has just been joined and not yet announced.</summary>
    public bool doShowStartScreen { get; internal set; }

    /// <summary>False once the map has shown the result of a won season; the next sync may show it again.</summary>
    public bool isRewardpopupViewed { get; internal set; } = true;

    protected override string[] PartKeys => [.. base.PartKeys, RewardsKey];

    /// <summary>A theme is on, and the player is far enough on to join. A joined season goes on to its prize without either.</summary>
    private static bool IsOffered => UserProfile.ThemeAvailble && UserProfile.lastUnlokedLevel > FirebaseController.remoteConfig.candy_tournament_min_level;

    /// <summary>Without new levels there are no ghosts to earn.</summary>
    private static bool HasLevelsLeft => UserProfile.lastUnlokedLevel < UserProfile.TotalLevels || LevelTournamentManager.instance.IsTournamentActivated;

    /// <summary>The reward text of a rank in the joined season; empty when it wins nothing.</summary>
    public static string GetCurrentUserRewards(int rank)
        => rank < 1 ? "" : Preferences.GetString(RewardsKey).Split(';').ElementAtOrDefault(Array.FindIndex(s_groupEnds, last => rank <= last)) ?? "";

    /// <summary>Credits the ghosts that a five-level event has banked.</summary>
    public void IncrementLeagueScoreLevel5()
    {
        IncreamentTournamentScore(SeasonGhosts.Bank.Total);
        SeasonGhosts.Bank.Clear();
    }

    protected override void Discover()
    {
        if (!IsOffered || !HasLevelsLeft)
            return;
        Cloud.GetCandyTournamentDetails(answer =>
        {
            if (answer is not { IsDone: true, Value: { } season } || TournamentId != 0)
                return;
            Preferences.SetString(RewardsKey, season.Rewards);
            Join(SlotApplication.ForSeason(season, UserName, 0));
        });
    }

    protected override void AskForPrize(int rank, Action<Answer<string>> then) => then(GetCurrentUserRewards(rank));

    protected override void OnRowLoaded(SlotRow row) => _isRankUnsaved = true;

    protected override void OnStarted(bool isNew) => doShowStartScreen = isNew;

    /// <summary>Requests are answered in order, so the list already holds the score that was just sent.</summary>
    protected override void OnScored() => GetUsersList();

    protected override void OnCompleted() => doShowStartScreen = false;

    protected override void OnListFetched()
    {
        if (_isRankUnsaved)
            Preferences.SetInt(ShownRankKey, UserRank);
        _isRankUnsaved = false;
    }

    protected override void OnReset()
    {
        SeasonGhosts.Bank.Clear();
        (doShowStartScreen, isRewardpopupViewed) = (false, true);
    }
}
