using System.Globalization;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Measures speed. Prints a row for each figure: name, value, unit, with tabs between.</summary>
internal sealed class BenchCommand : ICommand
{
    private static readonly IBenchmark[] s_benchmarks =
    [
        new EngineSteps(),
        new EngineAllocation(),
        new PlainMoves(),
        new LevelMoves(),
        new FindMoves(),
        new ReadLevel(),
    ];

    public string Name => "bench";

    public string Help => "[NAME...] [--jobs J]  measures speed, on J threads at once; names: " + string.Join(", ", s_benchmarks.Select(b => b.Name));

    public int Run(string[] arguments)
    {
        var options = new Options(arguments, takesWords: true);
        int jobs = options.Number("jobs", 1);
        var wanted = s_benchmarks.Where(b => options.Words.Count == 0 || options.Words.Contains(b.Name)).ToList();
        foreach (var benchmark in wanted)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{benchmark.Name}\t{Measure(benchmark, jobs):0.##}\t{benchmark.Unit}"));
        return wanted.Count > 0 ? 0 : 2;
    }

    /// <summary>What several threads get done in a second adds up; other figures are measured once.</summary>
    private static double Measure(IBenchmark benchmark, int jobs)
    {
        if (jobs <= 1 || !benchmark.Unit.EndsWith("/s", StringComparison.Ordinal))
            return benchmark.Measure();
        var runs = Enumerable.Range(0, jobs).Select(_ => Task.Factory.StartNew(benchmark.Measure, TaskCreationOptions.LongRunning)).ToArray();
        Task.WaitAll(runs);
        return runs.Sum(static run => run.Result);
    }
}

/// <summary>A figure worth watching.</summary>
internal interface IBenchmark
{
    string Name { get; }

    string Unit { get; }

    double Measure();
}
