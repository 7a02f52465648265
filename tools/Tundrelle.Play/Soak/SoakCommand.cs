using System.CommandLine;
using System.Diagnostics;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Play.Soak.Hasty;
using Tundrelle.Play.Soak.Players;

namespace Tundrelle.Play.Soak;

/// <summary>Plays random swaps on random boards for as long as asked and stops at the first error or broken invariant.</summary>
internal sealed class SoakCommand : Verb
{
    private readonly Option<int> _wantedSwaps = Number("--swaps", "How many swaps to play", 10_000);
    private readonly Option<int> _seed = Seed();
    private readonly Option<int> _jobs = Jobs();
    private readonly Option<string[]> _with = new("--with")
    {
        HelpName = "elements",
        Description = $"Only these elements, any mix without it: {string.Join(", ", Catalogue.All.Select(NameOf))}",
        AllowMultipleArgumentsPerToken = true,
    };

    private readonly Option<bool> _seen = new("--seen") { Description = "Plays each game again with its views and effects; it must be the same game" };
    private readonly Option<bool> _game = new("--game")
    {
        Description = "Plays the whole game instead: random clicks, keys, restarts and failures over all screens",
    };

    private readonly Option<int> _actions = Number("--actions", "With --game: how many actions, rounded up to whole players", 20_000);
    private readonly Option<int> _hasty = new("--hasty")
    {
        Description = "Plays so many levels from the map with sense, but clicks and presses keys at the wrong moments",
    };

    private readonly Lock _lock = new();
    private int _swaps;
    private int _games;
    private string? _fault;

    public SoakCommand() : base("soak", "Plays random swaps on random boards and looks for faults")
    {
        Add(_wantedSwaps);
        Add(_seed);
        Add(_jobs);
        Add(_seen);
        Add(_game);
        Add(_actions);
        Add(_hasty);
        Add(_with.AcceptOnlyFromAmong([.. Catalogue.All.Select(NameOf)]));
    }

    protected override int Run(ParseResult arguments)
    {
        if (arguments.GetValue(_game))
        {
            var soak = new PlayerSoak(arguments.GetValue(_actions), arguments.GetValue(_seed), arguments.GetValue(_jobs));
            return soak.Run(arguments.InvocationConfiguration.Output) == 0 ? 0 : 1;
        }
        if (arguments.GetValue(_hasty) is > 0 and int levels)
            return new HastySoak(levels, arguments.GetValue(_seed), arguments.GetValue(_jobs)).Run(arguments.InvocationConfiguration.Output) == 0 ? 0 : 1;
        int swaps = arguments.GetValue(_wantedSwaps);
        Element[] elements = [.. Catalogue.All.Where(element => arguments.GetValue(_with)?.Contains(NameOf(element)) == true)];
        var clock = Stopwatch.StartNew();
        string? fault = ProgressBar.Show("swaps", swaps, advance =>
        {
            Parallel.For(0, arguments.GetValue(_jobs), _ => Work(swaps, arguments.GetValue(_seed), elements, arguments.GetValue(_seen), advance));
            return _fault;
        });
        Console.WriteLine(fault ?? $"{_games} boards, {_swaps} swaps, {_swaps / clock.Elapsed.TotalSeconds:0} swaps/s, no fault");
        return fault is null ? 0 : 1;
    }

    private static string NameOf(Element element) => element.GetType().Name[..^nameof(Element).Length];

    private void Work(int swaps, int seed, Element[] elements, bool alsoSeen, Action<int> advance)
    {
        while (_fault is null && _swaps < swaps)
        {
            int own = seed + Interlocked.Increment(ref _games) - 1;
            var game = new SoakGame((ulong)own, elements);
            string? fault = game.Play() ?? (alsoSeen ? SoakGame.PlaySeen((ulong)own, elements, game) : null);
            Interlocked.Add(ref _swaps, game.Moves);
            advance(game.Moves);
            if (fault is null)
                continue;
            string file = Path.Combine(Path.GetTempPath(), $"soak-{own}.xml");
            File.WriteAllText(file, game.Level.Write());
            lock (_lock)
                _fault ??= $"seed {own}, {fault}\n\nThe level: {file}";
        }
    }
}
