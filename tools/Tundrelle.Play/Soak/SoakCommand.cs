using System.Diagnostics;

namespace Tundrelle.Play.Soak;

/// <summary>Plays random swaps on random boards for as long as asked and stops at the first thing that must never happen.</summary>
sealed class SoakCommand : ICommand
{
    private readonly Lock _lock = new();
    private long _swaps;
    private int _games;
    private string? _fault;

    public string Name => "soak";

    public string Help => "[--swaps N] [--seed S] [--jobs J]  plays random swaps on random boards and looks for faults";

    public int Run(string[] arguments)
    {
        long swaps = Number(arguments, "--swaps", 10_000);
        long seed = Number(arguments, "--seed", 1);
        long jobs = Number(arguments, "--jobs", 1);
        var clock = Stopwatch.StartNew();
        Thread[] workers = [.. Enumerable.Range(0, (int)jobs).Select(_ => new Thread(() => Work(swaps, seed)))];
        foreach (var worker in workers)
            worker.Start();
        foreach (var worker in workers)
            worker.Join();
        Console.WriteLine(_fault ?? $"{_games} boards, {_swaps} swaps, {_swaps / clock.Elapsed.TotalSeconds:0} swaps/s, no fault");
        return _fault is null ? 0 : 1;
    }

    private void Work(long swaps, long seed)
    {
        while (_fault is null && Interlocked.Read(ref _swaps) < swaps)
        {
            long own = seed + Interlocked.Increment(ref _games) - 1;
            var game = new SoakGame((ulong)own);
            string? fault = game.Play();
            Interlocked.Add(ref _swaps, game.Swaps);
            if (fault is null)
                continue;
            lock (_lock)
                _fault ??= $"seed {own}, {fault}";
        }
    }

    private static long Number(string[] arguments, string name, long usual)
    {
        int at = Array.IndexOf(arguments, name);
        return at < 0 ? usual : long.Parse(arguments[at + 1], System.Globalization.CultureInfo.InvariantCulture);
    }
}
