using System.Diagnostics;
using System.Globalization;

namespace Tundrelle.Play.Games;

/// <summary>Lets the simple player play a level many times.</summary>
internal sealed class PlayCommand : ICommand
{
    public string Name => "play";

    public string Help => "--level N|--file PATH [--games K] [--seed S] [--jobs J]   plays a level and prints a line for each game";

    public int Run(string[] arguments)
    {
        var options = new Options(arguments);
        var level = LevelChoice.From(options);
        int games = options.Number("games", 1);
        var watch = Stopwatch.StartNew();
        var results = GameResult.PlayMany(level, games, options.Number("seed", 1), options.Number("jobs", 1));
        double seconds = watch.Elapsed.TotalSeconds;
        foreach (var result in results)
            Console.WriteLine(result);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"games {games}, won {results.Count(static r => r.Stars > 0)}, moves/s {results.Sum(static r => r.Moves) / seconds:0}"));
        return results.Any(static r => r.Problem is not null) ? 1 : 0;
    }
}
