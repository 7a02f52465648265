using System.CommandLine;
using System.Globalization;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Measures speed. Prints a row for each figure: name, value, unit, with tabs between.</summary>
internal sealed class BenchCommand : Verb
{
    private static readonly IBenchmark[] s_benchmarks =
    [
        new EngineSteps(),
        new EngineAllocation(),
        new PlainMoves(),
        new LevelMoves(),
        new MixedMoves(),
        new FindMoves(),
        new ReadLevel(),
        new UnpackLevel(),
        new LoadProfile(),
        new SaveProfile(),
    ];

    private readonly Argument<string[]> _names = new("names")
    {
        HelpName = "names",
        Description = $"What to measure, everything if none is given: {string.Join(", ", s_benchmarks.Select(static benchmark => benchmark.Name))}",
    };

    private readonly Option<int> _jobs = Jobs();

    public BenchCommand() : base("bench", "Measures speed")
    {
        Add(_names.AcceptOnlyFromAmong([.. s_benchmarks.Select(static benchmark => benchmark.Name)]));
        Add(_jobs);
    }

    protected override int Run(ParseResult arguments)
    {
        int jobs = arguments.GetValue(_jobs);
        string[] names = arguments.GetValue(_names) ?? [];
        var wanted = s_benchmarks.Where(b => names.Length == 0 || names.Contains(b.Name));
        foreach (var benchmark in wanted)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{benchmark.Name}\t{Measure(benchmark, jobs):0.##}\t{benchmark.Unit}"));
        return 0;
    }

    /// <summary>Rates per second are summed over all threads, unless they need the program to themselves; other figures are measured once.</summary>
    private static double Measure(IBenchmark benchmark, int jobs)
    {
        if (jobs <= 1 || benchmark.RunsAlone || !benchmark.Unit.EndsWith("/s", StringComparison.Ordinal))
            return benchmark.Measure();
        var runs = Enumerable.Range(0, jobs).Select(_ => Task.Factory.StartNew(benchmark.Measure, TaskCreationOptions.LongRunning)).ToArray();
        Task.WaitAll(runs);
        return runs.Sum(static run => run.Result);
    }
}

/// <summary>One measurement of the bench command.</summary>
internal interface IBenchmark
{
    string Name { get; }

    string Unit { get; }

    /// <summary>It counts processor time, to which other jobs would add.</summary>
    bool RunsAlone => false;

    double Measure();
}
