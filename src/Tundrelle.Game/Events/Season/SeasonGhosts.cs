using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events.Season;

/// <summary>Brings ghosts into the levels while the season runs, and turns those of a first win into its score.</summary>
public sealed class SeasonGhosts
{
    internal const string Emblem = "season/emblem";

    private bool _isFirstPlay;

    /// <summary>The ghosts of the won level that are in the score.</summary>
    private int _credited;

    /// <summary><see cref="LevelCounts"/> may have changed.</summary>
    public event Action? Changed;

    public static SeasonGhosts Current => World.Current.Shared<SeasonGhosts>();

    /// <summary>Holds the ghosts of a five-level event until it ends.</summary>
    public static PointBank Bank { get; } = new("GhostTournamentScore", Emblem, static () => Season.IsJoined, HandOver);

    /// <summary>The ghosts that the level being played has counted.</summary>
    public static int Counted => GamePlay.instance?.Elements.Find<GhostElement>()?.SeasonTournamentCounter ?? 0;

    /// <summary>The level being played adds to the score if it is won.</summary>
    public bool LevelCounts => _isFirstPlay && Season.isTournamentStarted;

    private static CandyTournamentController Season => CandyTournamentController.instance;

    /// <summary>Ghosts also arrive in a replay, where they earn nothing.</summary>
    internal void OnLevelStarted(GamePlay board)
    {
        (_isFirstPlay, _credited) = (NowPlaying.Record is not { LevelScore: > 0 }, 0);
        if (Season.isTournamentStarted)
        {
            var ghosts = board.Elements.Get<GhostElement>();
            ghosts.isThemeAvailable = true;
            ghosts.Counted += Season.onLeagueScoreUpdateInGameplay;
        }
        UpdateCounting();
    }

    internal void OnFirstWin(LevelWin win)
    {
        if (!LevelCounts || Counted == _credited)
            return;
        if (PointBank.IsBanking)
            Bank.Deposit(win.Record.LevelNo, Counted);
        else
            Season.IncreamentTournamentScore(Counted - _credited);
        _credited = Counted;
    }

    internal void OnLevelOver()
    {
        _isFirstPlay = false;
        UpdateCounting();
    }

    internal void UpdateCounting()
    {
        GamePlay.instance?.Elements.Find<GhostElement>()?.ShowGhostTournamentParticle = LevelCounts;
        Changed?.Invoke();
    }

    private static IEnumerator<Wait> HandOver()
    {
        Season.IncrementLeagueScoreLevel5();
        return Season.isTournamentStarted ? HandOverFlight.To(SeasonButton.Template, GhostElement.Picture) : Enumerable.Empty<Wait>().GetEnumerator();
    }
}
