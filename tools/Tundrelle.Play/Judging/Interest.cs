using System.Globalization;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Judging;

/// <summary>How interesting a level is to play, and the figures that show it. Shares are percentages.</summary>
internal sealed record Interest
{
    public const string Heading = "interest\ttwo kinds %\tidle %\tidle run\tsets\tfilled %\tconfetti %\tbig %\tclose %\tfew choices %\tholes %"
        + "\trandom wins %\tmoves by itself";

    /// <summary>This many candies make a big clear.</summary>
    private const int Big = 15;

    /// <summary>With only this many moves to choose from, there is nothing to look for.</summary>
    private const int FewChoices = 2;

    /// <summary>A finish is close when a win leaves at most this many moves or seconds, or a loss this part of the goals.</summary>
    private const int CloseMoves = 3;
    private const int CloseSeconds = 10;
    private const double CloseGoals = .15;

    /// <summary>A figure is worth nothing at the first bound and its whole weight at the second.</summary>
    private static readonly (Func<Interest, double> Figure, double None, double Full, double Weight)[] s_scale =
    [
        (static level => level.Mixed, 0, 50, 2),
        (static level => level.Idle, 60, 10, 2),
        (static level => level.Sets, 1, 6, 1.5),
        (static level => level.Filled <= Crowded ? level.Filled : Crowded - 2 * (level.Filled - Crowded), 5, 40, 1),
        (static level => level.IdleRun, 7, 1.5, 1),
        (static level => level.BigClears, 10, 45, 1),
        (static level => level.Wins - level.RandomWins, 30, 75, 1),
        (static level => level.Close, 10, 50, .5),
    ];

    /// <summary>More filled cells than this leave no room to play.</summary>
    private const double Crowded = 80;

    /// <summary>From 0 to 100: the weighted mean of the figures.</summary>
    public int Score
    {
        get
        {
            double reached = s_scale.Sum(scale => scale.Weight * Math.Clamp((scale.Figure(this) - scale.None) / (scale.Full - scale.None), 0, 1));
            return (int)Math.Round(100 * reached / s_scale.Sum(static scale => scale.Weight));
        }
    }

    /// <summary>Moves that hit two kinds of things or more.</summary>
    public double Mixed { get; private init; }

    /// <summary>Moves that change nothing but candies.</summary>
    public double Idle { get; private init; }

    /// <summary>The longest run of idle moves in a game, on average.</summary>
    public double IdleRun { get; private init; }

    /// <summary>The different sets of kinds that the moves of a game hit, on average.</summary>
    public double Sets { get; private init; }

    /// <summary>Cells that hold more than a candy at the start.</summary>
    public double Filled { get; private init; }

    /// <summary>Neighbouring cells that hold different things at the start. Above 45 a board looks like confetti.</summary>
    public double Confetti { get; private init; }

    /// <summary>Moves that clear fifteen candies or more.</summary>
    public double BigClears { get; private init; }

    /// <summary>Games that end with a narrow win or a near loss.</summary>
    public double Close { get; private init; }

    /// <summary>Moves for which the player had hardly any choice.</summary>
    public double Forced { get; private init; }

    /// <summary>Moves after which a good part of the board stayed empty.</summary>
    public double Holes { get; private init; }

    public double Wins { get; private init; }

    /// <summary>Wins of the player that makes any legal move.</summary>
    public double RandomWins { get; private init; }

    /// <summary>The median of the moves or seconds that a win leaves.</summary>
    public int Left { get; private init; }

    /// <summary>In some game the board cleared something before the first move.</summary>
    public bool MovesByItself { get; private init; }

    /// <summary>Plays a level with both players; half as many games are random.</summary>
    public static Interest Of(LevelChoice level, int games, int firstSeed, int jobs) => Of(level, level.Document.Limits.Limit,
        WatchedGame.PlayMany(level, games, firstSeed, jobs), WatchedGame.PlayMany(level, (games + 1) / 2, firstSeed, jobs, isRandom: true));

    /// <summary>The interest that the level would have with a limit no higher than the one of the games.</summary>
    public static Interest Of(LevelChoice level, int limit, IReadOnlyList<WatchedGame> games, IReadOnlyList<WatchedGame> random)
    {
        var played = games.Select(game => game.MovesWithin(limit).ToList()).Where(static moves => moves.Count > 0).ToList();
        var moves = played.SelectMany(static moves => moves).ToList();
        int margin = level.Document.Limits.Mode == LevelMode.Time ? CloseSeconds : CloseMoves;
        return new()
        {
            Mixed = Share(moves, static move => move.Kinds.Count >= 2),
            Idle = Share(moves, static move => move.Kinds.Count == 0),
            IdleRun = Mean(played, LongestIdle),
            Sets = Mean(played, DifferentSets),
            Filled = 100 * Mean(games, static game => game.Filled),
            Confetti = 100 * Mean(games, static game => game.Confetti),
            BigClears = Share(moves, static move => move.Cleared >= Big),
            Close = Share(games, IsClose),
            Forced = Share(moves, static move => move.Choices <= FewChoices),
            Holes = Share(moves, static move => move.LeavesHole),
            Wins = Share(games, game => game.IsWon(limit)),
            RandomWins = Share(random, game => game.IsWon(limit)),
            Left = new Series([.. games.Select(static game => game.Result)]).Left(limit),
            MovesByItself = games.Concat(random).Any(static game => game.MovesByItself),
        };

        bool IsClose(WatchedGame game) => game.IsWon(limit)
            ? game.Result.Needed >= limit - margin
            : game.MovesWithin(limit).LastOrDefault()?.GoalsLeft <= CloseGoals;
    }

    /// <summary>Reads the columns of <see cref="Heading"/>; wins and moves left have their own.</summary>
    public static Interest Read(string[] columns, int wins, int left)
    {
        double[] numbers = Array.ConvertAll(columns[1..^1], static column => double.Parse(column, CultureInfo.InvariantCulture));
        return new()
        {
            Mixed = numbers[0], Idle = numbers[1], IdleRun = numbers[2], Sets = numbers[3], Filled = numbers[4], Confetti = numbers[5],
            BigClears = numbers[6], Close = numbers[7], Forced = numbers[8], Holes = numbers[9], RandomWins = numbers[10],
            Wins = wins, Left = left, MovesByItself = columns[^1] == "yes",
        };
    }

    public override string ToString()
    {
        double[] figures = [Mixed, Idle, IdleRun, Sets, Filled, Confetti, BigClears, Close, Forced, Holes, RandomWins];
        var numbers = figures.Select(static figure => figure.ToString("0.#", CultureInfo.InvariantCulture));
        return string.Join('\t', [$"{Score}", .. numbers, MovesByItself ? "yes" : "no"]);
    }

    private static double DifferentSets(List<WatchedMove> moves)
        => moves.Select(static move => string.Join(' ', move.Kinds)).Where(static set => set.Length > 0).Distinct().Count();

    private static double LongestIdle(List<WatchedMove> moves)
    {
        int longest = 0, run = 0;
        foreach (var move in moves)
            longest = Math.Max(longest, run = move.Kinds.Count == 0 ? run + 1 : 0);
        return longest;
    }

    private static double Share<T>(IReadOnlyCollection<T> items, Func<T, bool> counts) => 100 * Mean(items, item => counts(item) ? 1 : 0);

    private static double Mean<T>(IReadOnlyCollection<T> items, Func<T, double> figure) => items.Count == 0 ? 0 : items.Average(figure);
}
