using System.Globalization;

namespace Tundrelle.Play.Games;

/// <summary>Tells how hard the shipped levels are, and whether each is as hard as it should be.</summary>
sealed class JudgeCommand : ICommand
{
    private const int Games = 200;
    private const int LastEasyLevel = 6;

    public string Name => "judge";

    public string Help => "[--jobs J]   plays every shipped level 200 times and prints how it went";

    public int Run(string[] arguments)
    {
        int jobs = new Options(arguments).Number("jobs", Environment.ProcessorCount);
        int faults = 0;
        Console.WriteLine("level\twon %\tmoves left\t1 star\t2 stars\t3 stars\tverdict");
        foreach (var level in LevelChoice.AllShipped())
        {
            var results = GameResult.PlayMany(level, Games, 1, jobs);
            int won = results.Count(static r => r.Stars > 0);
            string verdict = Verdict(level, results, won * 100f / Games);
            faults += verdict == "good" ? 0 : 1;
            double left = won == 0 ? 0 : results.Where(static r => r.Stars > 0).Average(static r => r.MovesLeft);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{level.Number}\t{won * 100f / Games:0.#}\t{left:0.0}\t{Count(1)}\t{Count(2)}\t{Count(3)}\t{verdict}"));

            int Count(int stars) => results.Count(r => r.Stars == stars);
        }
        return faults == 0 ? 0 : 1;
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
}
