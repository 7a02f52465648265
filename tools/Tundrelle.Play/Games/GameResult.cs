using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>How a game of the simple player ended.</summary>
/// <param name="Stars">1 to 3 for a won level, 0 for a lost one and for one that was not played to its result.</param>
/// <param name="Problem">An error or hang of the game; null when there was none.</param>
internal sealed record GameResult(ulong Seed, int Stars, int MovesLeft, int Score, int Moves, ulong Hash, string? Problem)
{
    /// <summary>A game with more moves than this counts as endless.</summary>
    private const int TooMany = 500;

    /// <summary>What a person takes to find a move, which counts on a timed level.</summary>
    private const float ThinkingSeconds = 2;

    /// <summary>The least limit, in moves or seconds, with which this game is won; null for a lost one.</summary>
    public int? Needed { get; init; }

    public bool IsTimed { get; init; }

    /// <summary>The score of a won game before its closing sequence.</summary>
    public int ScoreInPlay { get; init; }

    /// <param name="toResult">False ends a won game before its closing sequence, which takes as long as several moves.</param>
    /// <param name="player">Chooses the moves; the simple player without it.</param>
    /// <param name="watch">Called on the first board and after each move, with the least limit that allows that move.</param>
    public static GameResult Play(
        LevelChoice level, ulong seed, bool toResult = true, Func<GamePlay, PlayerMove?>? player = null, Action<LevelGame, int>? watch = null)
    {
        var game = new LevelGame(level, seed, losesMoves: true) { PlaysClosing = toResult };
        if (GameProcess.instance?.Failure is { } refusal)
            return new GameResult(seed, Stars: 0, MovesLeft: 0, Score: 0, Moves: 0, Hash: 0, refusal);
        var (limits, counters) = (level.Document.Limits, game.Board.Counters);
        var simple = new SimplePlayer(game.Board);
        string? stuck = null;
        ulong hash = game.Hash;
        int needed = 1;
        watch?.Invoke(game, 0);
        while (!game.IsOver && stuck is null)
        {
            if (limits.Mode == LevelMode.Time && !game.Think(ThinkingSeconds))
                stuck = "the board never settled while the clock ran";
            if (game.IsOver || stuck is not null)
                break;
            // Moves and seconds won in play come too late for a game that has already run out: the lowest stock decides.
            needed = Math.Max(needed, limits.Limit + 1 - (limits.Mode == LevelMode.Time ? counters.timeCounter : counters.moveCount));
            if ((player is null ? simple.Choose() : player(game.Board)) is not { } move)
                stuck = "no move on a still board";
            else if (!game.Move(move))
                stuck = $"the board never settled after {move}";
            else if (game.Moves > TooMany)
                stuck = "the level does not end";
            hash = game.Hash;
            watch?.Invoke(game, needed);
        }
        if (limits.Mode == LevelMode.Time)
            needed = Math.Max(needed, limits.Limit + 1 - counters.timeCounter); // the clock runs through the last cascade
        var won = game.Won;
        return new GameResult(seed, won?.LevelStar ?? 0, counters.moveCount, won?.LevelScore ?? counters.levelScore, game.Moves, hash,
            stuck ?? game.Problems.FirstOrDefault(static text => text.StartsWith("error", StringComparison.Ordinal)))
        {
            Needed = game.ScoreInPlay is null ? null : Math.Min(needed, limits.Limit),
            IsTimed = limits.Mode == LevelMode.Time,
            ScoreInPlay = game.ScoreInPlay ?? 0,
        };
    }

    /// <summary>Plays games with consecutive seeds. The results do not depend on the number of jobs.</summary>
    public static GameResult[] PlayMany(LevelChoice level, int games, int firstSeed, int jobs, bool toResult = true)
        => ProgressBar.ShowEach(level.Name, games, jobs, i => Play(level, (ulong)firstSeed + (ulong)i, toResult));

    public override string ToString()
    {
        string end = Problem is not null ? "failed" : Stars > 0 ? "won" : "lost";
        string row = $"seed {Seed}\t{end}\tleft {MovesLeft}\tscore {Score}\tstars {Stars}\t{Hash:x16}";
        return Problem is null ? row : $"{row}\t{Problem}";
    }
}
