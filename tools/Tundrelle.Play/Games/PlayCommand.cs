using System.CommandLine;
using System.Diagnostics;
using System.Globalization;

namespace Tundrelle.Play.Games;

/// <summary>Lets the simple player play a level many times.</summary>
internal sealed class PlayCommand : Verb
{
    private readonly LevelOptions _level;
    private readonly Option<int> _games = Number("--games", "How many games to play", 1);
    private readonly Option<int> _seed = Seed();
    private readonly Option<int> _jobs = Jobs();

    public PlayCommand() : base("play", "Plays a level and prints a line for each game")
    {
        _level = new LevelOptions(this);
        Add(_games);
        Add(_seed);
        Add(_jobs);
    }

    protected override int Run(ParseResult arguments)
    {
        var level = _level.Require(arguments);
        int games = arguments.GetValue(_games);
        var watch = Stopwatch.StartNew();
        var results = GameResult.PlayMany(level, games, arguments.GetValue(_seed), arguments.GetValue(_jobs));
        double seconds = watch.Elapsed.TotalSeconds;
        foreach (var result in results)
            Console.WriteLine(result);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"games {games}, won {results.Count(static r => r.Stars > 0)}, moves/s {results.Sum(static r => r.Moves) / seconds:0}"));
        return results.Any(static r => r.Problem is not null) ? 1 : 0;
    }
}
