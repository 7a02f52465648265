using System.CommandLine;
using System.Globalization;

namespace Tundrelle.Play.Games;

/// <summary>Prints each level's win rate and whether it is within the intended range.</summary>
internal sealed class JudgeCommand : Verb
{
    private const int Games = 200;
    private const int LastEasyLevel = 6;
    private const string Columns = "{0,5}  {1,5}  {2,10}  {3,6}  {4,7}  {5,7}  {6,-22}  {7}";

    private readonly LevelOptions _level;
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);

    public JudgeCommand() : base("judge", $"Plays one level, or every shipped one, {Games} times and prints how hard it is")
    {
        _level = new LevelOptions(this);
        Add(_jobs);
    }

    protected override int Run(ParseResult arguments)
    {
        int jobs = arguments.GetValue(_jobs);
        var levels = _level.Find(arguments) is { } named ? [named] : LevelChoice.AllShipped();
        bool isGood = true;
        Print("level", "won %", "moves left", "1 star", "2 stars", "3 stars", "stars that would suit", "verdict");
        foreach (var level in levels)
            isGood &= Judge(level, GameResult.PlayMany(level, Games, 1, jobs));
        return isGood ? 0 : 1;
    }

    private static bool Judge(LevelChoice level, GameResult[] results)
    {
        var won = results.Where(static r => r.Stars > 0).ToList();
        float percent = won.Count * 100f / results.Length;
        string verdict = Verdict(level, results, percent);
        Print(level.Number, percent, won.Count == 0 ? "-" : won.Average(static r => r.MovesLeft).ToString("0.0", CultureInfo.InvariantCulture),
            Count(1), Count(2), Count(3), StarScores(won), verdict);
        return verdict == "good";

        int Count(int stars) => won.Count(r => r.Stars == stars);
    }

    /// <summary>Star scores at which a quarter of the wins earn one star and three in eight earn three. The first is a quarter of the second.</summary>
    private static string StarScores(List<GameResult> won)
    {
        if (won.Count == 0)
            return "-";
        int[] scores = [.. won.Select(static r => r.Score).Order()];
        int two = Round(scores[scores.Length / 4], 5000);
        return string.Create(CultureInfo.InvariantCulture, $"{Round(two / 4, 1000)},{two},{Round(scores[scores.Length * 5 / 8], 5000)}");

        static int Round(int score, int to) => score / to * to;
    }

    private static string Verdict(LevelChoice level, GameResult[] results, float won)
    {
        if (results.FirstOrDefault(static r => r.Problem is not null) is { } broken)
            return $"seed {broken.Seed}: {broken.Problem}";
        if (level.Number <= LastEasyLevel ? won < 95 : won < 60)
            return "too hard";
        if (level.Number > LastEasyLevel && won > 95)
            return "too easy";
        for (int stars = 1; stars <= 3; stars++)
        {
            if (!results.Any(r => r.Stars == stars))
                return $"never {stars} stars";
        }
        return "good";
    }

    private static void Print(params object[] cells) => Console.WriteLine(string.Format(CultureInfo.InvariantCulture, Columns, cells));
}
