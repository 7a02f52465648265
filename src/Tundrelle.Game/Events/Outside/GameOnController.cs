using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Events.Outside;

/// <summary>
/// What the windows of a tournament on an outside service show. The game has no client of such a service, so nothing fills this
/// model and nothing opens its windows.
/// </summary>
public sealed class GameOnController
{
    public enum GameOnTournamentScreen
    {
        Start,
        Completed,
        Win,
    }

    public static GameOnController Instance => World.Current.Shared<GameOnController>();

    [Dormant("no outside tournament service is connected")]
    public event Action<GameOnTournamentScreen>? OnGameOnTournamentAvailable;

    /// <summary>The points that the level being played has earned so far.</summary>
    public event Action<int>? OnTournamentScoreUpdateGameplay;

    [Dormant("no outside tournament service is connected")]
    public event Action<bool>? OnGameOnTournamentRunning;

    [Dormant("no outside tournament service is connected")]
    public event Action<bool>? OnGameOnTournamentUpcoming;

    public event Action? OnGameOnRankUpdated;

    public event Action? OnGameOnScoreUpdated;

    /// <summary>Set by a client: asks the service for the leaderboard, and hands its JSON to the callback.</summary>
    public Action<Action<string>>? RequestLeaderboard { get; set; }

    public bool isGameOnTournamentRunning
    {
        get;
        set
        {
            field = value;
            OnGameOnTournamentRunning?.Invoke(value);
        }
    }

    public bool isTournamentUpcoming
    {
        get;
        set
        {
            field = value;
            OnGameOnTournamentUpcoming?.Invoke(value);
        }
    }

    public bool doShowRewardScreen { get; set; }

    public bool doShowCloseScreen { get; set; }

    public int GameOnCurrentScore
    {
        get;
        set
        {
            field = value;
            OnGameOnScoreUpdated?.Invoke();
        }
    }

    /// <summary>0 until a leaderboard is seen.</summary>
    public int GameOnCurrentRank
    {
        get;
        set
        {
            field = value;
            OnGameOnRankUpdated?.Invoke();
        }
    }

    /// <summary>The start of the next tournament, in universal time.</summary>
    public DateTime StartTime { get; set; }

    /// <summary>The end of the running tournament, in universal time.</summary>
    public DateTime EndTime { get; set; }

    public List<PrizeBundle> prizeBundles { get; } = [];

    public List<PrizeDetails> prizeDetails { get; } = [];

    public List<AwardedPrizes> awardedPricesList { get; } = [];

    /// <summary>The first is the picture of the first prize.</summary>
    public List<RankWithSprite> PrizeSpritesList { get; } = [];

    /// <summary>What the player has won inside the game.</summary>
    public List<RewardDetails> RewardListData { get; } = [];

    /// <summary>The tournament has prizes outside the game.</summary>
    public bool isRealWorldPrize { get; set; }

    /// <summary>The player has won one of those.</summary>
    public bool isRealWorldPrizesAwarded { get; set; }

    /// <summary>Reports that a window of the tournament is due.</summary>
    [Dormant("no outside tournament service is connected")]
    public void Announce(GameOnTournamentScreen screen) => OnGameOnTournamentAvailable?.Invoke(screen);

    [Dormant("no outside tournament service is connected")]
    public void ReportLevelPoints(int points) => OnTournamentScoreUpdateGameplay?.Invoke(points);
}
