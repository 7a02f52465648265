using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Judging;

/// <summary>How a level did in judge: one line of its output, which a later run can read back.</summary>
/// <param name="Wins">Of 100 games, rounded; never 0 for a level that was won.</param>
/// <param name="Left">The median of the moves or seconds that a win leaves.</param>
/// <param name="Stars">How many games ended with one, two and three stars.</param>
/// <param name="Suitable">The star scores that would suit the level.</param>
internal sealed record Verdict(string Level, Difficulty Difficulty, int Wins, int Left, IReadOnlyList<int> Stars, string Suitable, string? Problem)
{
    public const string Heading = "level\tdifficulty\twon %\tleft\t1 star\t2 stars\t3 stars\tstars that would suit\tverdict";

    private const string Failed = "failed: ";

    /// <summary>Null when the run did not ask for it.</summary>
    public Interest? Interest { get; init; }

    public Band Band => Band.Of(Difficulty, Level);

    public double Miss => Band.Miss(Wins);

    public static Verdict Of(string level, Difficulty difficulty, int limit, Series games)
    {
        int wins = games.Wins() > 0 ? Math.Max(1, (int)Math.Round(games.Wins())) : 0;
        string suitable = games.SuitableStars() is { } stars ? string.Join(',', stars) : "-";
        string? problem = games.Problem?.ReplaceLineEndings(" ").Replace('\t', ' ');
        return new(level, difficulty, wins, games.Left(limit), [.. Enumerable.Range(1, 3).Select(games.WithStars)], suitable, problem);
    }

    /// <summary>Null for anything but a whole line: an interrupted run may leave part of one.</summary>
    public static Verdict? Read(string line)
    {
        if (line.Split('\t') is not [var level, var name, var wins, var left, var one, var two, var three, var suitable, var verdict, .. var interest]
            || !Enum.TryParse(name, out Difficulty difficulty))
        {
            return null;
        }
        return new(level, difficulty, int.Parse(wins), int.Parse(left), [int.Parse(one), int.Parse(two), int.Parse(three)], suitable,
            verdict.StartsWith(Failed, StringComparison.Ordinal) ? verdict[Failed.Length..] : null)
        {
            Interest = interest.Length > 0 ? Interest.Read(interest, int.Parse(wins), int.Parse(left)) : null,
        };
    }

    public override string ToString() => string.Join('\t', Level, Difficulty, Wins, Left, string.Join('\t', Stars), Suitable, Judgement())
        + (Interest is null ? "" : $"\t{Interest}");

    private string Judgement()
    {
        if (Problem is not null)
            return Failed + Problem;
        if (Wins == 0)
            return "never won";
        if (Wins < Band.Least)
            return $"too hard for {Band}";
        return Wins > Band.Most ? $"too easy for {Band}" : "good";
    }
}
