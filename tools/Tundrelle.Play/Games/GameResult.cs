using Tundrelle.Game.Board;

namespace Tundrelle.Play.Games;

/// <summary>How a game of the simple player ended.</summary>
/// <param name="Stars">1 to 3 for a won level, 0 for a lost one.</param>
/// <param name="Problem">An error or hang of the game; null when there was none.</param>
internal sealed record GameResult(ulong Seed, int Stars, int MovesLeft, int Score, int Moves, ulong Hash, string? Problem)
{
    /// <summary>A game with more moves than this counts as endless.</summary>
    private const int TooMany = 500;

    public static GameResult Play(LevelChoice level, ulong seed)
    {
        var game = new LevelGame(level, seed);
        if (GameProcess.instance?.Failure is { } refusal)
            return new GameResult(seed, 0, 0, 0, 0, 0, refusal);
        string? stuck = null;
        ulong hash = game.Hash;
        while (!game.IsOver && stuck is null)
        {
            if (SimplePlayer.Choose(game.Board) is not { } move)
                stuck = "no move on a still board";
            else if (!game.Move(move))
                stuck = $"the board never settled after {move}";
            else if (game.Moves > TooMany)
                stuck = "the level does not end";
            hash = game.Hash;
        }
        var won = game.Won;
        int left = game.Board.Counters.moveCount;
        return new GameResult(seed, won?.LevelStar ?? 0, left, won?.LevelScore ?? game.Board.Counters.levelScore, game.Moves, hash,
            stuck ?? game.Problems.FirstOrDefault(static text => text.StartsWith("error", StringComparison.Ordinal)));
    }

    /// <summary>Plays games with consecutive seeds. The results do not depend on the number of jobs.</summary>
    public static GameResult[] PlayMany(LevelChoice level, int games, int firstSeed, int jobs) => ProgressBar.Show(level.Name, games, advance =>
    {
        var results = new GameResult[games];
        Parallel.For(0, games, new ParallelOptions { MaxDegreeOfParallelism = jobs }, i =>
        {
            results[i] = Play(level, (ulong)firstSeed + (ulong)i);
            advance(1);
        });
        return results;
    });

    public override string ToString()
        => $"seed {Seed}\t{(Problem is not null ? "failed" : Stars > 0 ? "won" : "lost")}\tleft {MovesLeft}\tscore {Score}\tstars {Stars}\t{Hash:x16}{(Problem is null ? "" : "\t" + Problem)}";
}
