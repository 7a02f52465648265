using Tundrelle.Engine.Storage;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>Turns what happens in a level into league points. The levels of a five-level event bank theirs until it ends.</summary>
public sealed class LeaguePoints
{
    public const int PerStar = 5;

    private const int MovesPerPoint = 3, MostForMoves = 5;

    /// <summary>The banked points that were also entry points, and so are in the score already.</summary>
    internal const string CountedKey = "LeagueEntryScoreLevel5";

    private bool _isFirstPlay;
    private int _starsBefore;

    /// <summary>What the level being played has earned already in the present run; null for nothing yet.</summary>
    private int? _credited;

    /// <summary>
    /// The level being played counts when it is won, and not at the end of its event. The one that reaches the entry score counts in full.
    /// </summary>
    private bool _countsAtOnce;

    /// <summary>The level being played has earned points at this world position.</summary>
    public event Action<Vector3>? Earned;

    public static LeaguePoints Current => World.Current.Shared<LeaguePoints>();

    /// <summary>The points of the running kind that a five-level event holds.</summary>
    public static int Banked => BankOf(Manager.CurrentTournament).Total;

    /// <summary>The blast points of the level being played.</summary>
    public float TournamentBlastCounter { get; internal set; }

    /// <summary>The stars that a replay has just added for the star league, until the map has shown them.</summary>
    public int StarsToAnimate { get; internal set; }

    /// <summary>The points of the running kind that the level being played has at stake: all its stars, once one of them is new.</summary>
    public int AtStake => Manager.CurrentTournament == LeaderBoardTournaments.Blast ? BlastPoints
        : GamePlay.instance?.Outcome.starsInLevel is { } stars && stars > _starsBefore ? PerStar * stars : 0;

    private int BlastPoints => (int)MathF.Ceiling(TournamentBlastCounter);

    private static LeagueManager Manager => LeagueManager.instance;

    private static Preferences Preferences => World.Current.Preferences;

    public static PointBank BankOf(LeaderBoardTournaments kind)
        => new($"{kind}TournamentScore", kind.Emblem(), () => Manager.CurrentTournament == kind || LeagueManager.ControllerOf(kind).IsJoined, LeagueFlights.LeagueTournamentRewardsAnim);

    /// <summary>Whether a win earns points of this kind now, for the entry or in the tournament.</summary>
    public static bool Counts(LeaderBoardTournaments kind) => Manager.CurrentTournament == kind && !NowPlaying.IsThemeEpisode
        && (Manager.DoEntryCountStarted || Manager.Running is { isTournamentStarted: true });

    public static int ForStars(int stars, int movesLeft) => PerStar * stars + Math.Clamp(movesLeft / MovesPerPoint, 0, MostForMoves);

    public static void ClearBanked()
    {
        Preferences.Delete(CountedKey);
        BankOf(LeaderBoardTournaments.Blast).Clear();
        BankOf(LeaderBoardTournaments.Star).Clear();
    }

    internal static int UncountedOf(LeaderBoardTournaments kind) => BankOf(kind).Total - Preferences.GetInt(CountedKey);

    internal static void MarkBankedAsCounted() => Preferences.SetInt(CountedKey, Banked);

    /// <summary>Whether the level being played can earn points of this kind. A replay earns no blast points.</summary>
    internal bool LevelCounts(LeaderBoardTournaments kind) => Counts(kind) && (_isFirstPlay || kind == LeaderBoardTournaments.Star);

    internal void OnLevelStarted(GamePlay board)
    {
        var record = NowPlaying.Record;
        (_isFirstPlay, _starsBefore, _credited, TournamentBlastCounter, StarsToAnimate) = (record is not { LevelScore: > 0 }, record?.LevelStar ?? 0, null, 0, 0);
        _countsAtOnce = false;
    }

    /// <summary>What the level being played has earned in that run is not part of the next one's score.</summary>
    internal void OnRunForgotten() => _credited = null;

    internal void OnBlastScored(BlockManager cell, float points)
    {
        if (!LevelCounts(LeaderBoardTournaments.Blast))
            return;
        TournamentBlastCounter += points;
        TournamentController.instance.onLeagueScoreUpdateInGameplay(BlastPoints);
        Earned?.Invoke(cell._Block.Position);
    }

    internal void OnStarEarned(int number)
    {
        if (!LevelCounts(LeaderBoardTournaments.Star) || number <= _starsBefore)
            return;
        StarTournamentController.instance.onLeagueScoreUpdateInGameplay(Math.Max(0, PerStar * (number - _starsBefore) - (_credited ?? 0)));
        Earned?.Invoke(Screens.Hud.GamePlayUI.instance.BoardRoot?.Position ?? Vector3.Zero);
    }

    internal void OnFirstWin(LevelWin win)
    {
        var kind = Manager.CurrentTournament;
        if (!Counts(kind))
            return;
        int points = kind == LeaderBoardTournaments.Blast ? BlastPoints : ForStars(win.Stars, win.MovesLeft);
        if (points == _credited)
            return;
        bool isBanked = PointBank.IsBanking;
        if (isBanked)
            BankOf(kind).Deposit(win.Record.LevelNo, points);
        _countsAtOnce |= Manager.DoEntryCountStarted || !isBanked;
        if (_countsAtOnce)
            Add(points - (_credited ?? 0));
        if (_countsAtOnce && isBanked)
            MarkBankedAsCounted();
        _credited = points;
        LeagueManager.ControllerOf(kind).onLeagueScoreUpdateInGameplay(0);
    }

    internal void OnStarsRaised(LevelWin win)
    {
        if (!Counts(LeaderBoardTournaments.Star) || !NowPlaying.IsRegular)
            return;
        StarsToAnimate = win.Stars - win.StarsBefore;
        int points = ForStars(StarsToAnimate, win.MovesLeft);
        Add(points - (_credited ?? 0));
        _credited = points;
        StarTournamentController.instance.onLeagueScoreUpdateInGameplay(0);
    }

    private static void Add(int points)
    {
        if (Manager.DoEntryCountStarted)
            Manager.UpdateTournamentEntryScore(points);
        else
            Manager.Running!.IncreamentTournamentScore(points);
    }
}
