using System.Diagnostics;

namespace Tundrelle.Play.Soak;

/// <summary>Plays random swaps on random boards for as long as asked and stops at the first thing that must never happen.</summary>
internal sealed class SoakCommand : ICommand
{
    private readonly Lock _lock = new();
    private int _swaps;
    private int _games;
    private string? _fault;

    public string Name => "soak";

    public string Help => "[--swaps N] [--seed S] [--jobs J]  plays random swaps on random boards and looks for faults";

    public int Run(string[] arguments)
    {
        var options = new Options(arguments);
        int swaps = options.Number("swaps", 10_000);
        int seed = options.Number("seed", 1);
        var clock = Stopwatch.StartNew();
        Thread[] workers = [.. Enumerable.Range(0, options.Number("jobs", 1)).Select(_ => new Thread(() => Work(swaps, seed)))];
        foreach (var worker in workers)
            worker.Start();
        foreach (var worker in workers)
            worker.Join();
        Console.WriteLine(_fault ?? $"{_games} boards, {_swaps} swaps, {_swaps / clock.Elapsed.TotalSeconds:0} swaps/s, no fault");
        return _fault is null ? 0 : 1;
    }

    private void Work(int swaps, int seed)
    {
        while (_fault is null && _swaps < swaps)
        {
            int own = seed + Interlocked.Increment(ref _games) - 1;
            var game = new SoakGame((ulong)own);
            string? fault = game.Play();
            Interlocked.Add(ref _swaps, game.Moves);
            if (fault is null)
                continue;
            lock (_lock)
                _fault ??= $"seed {own}, {fault}";
        }
    }
}
