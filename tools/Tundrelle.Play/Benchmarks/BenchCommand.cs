using System.Globalization;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Measures speed. Prints a row for each figure: name, value, unit, with tabs between.</summary>
sealed class BenchCommand : ICommand
{
    private static readonly IBenchmark[] s_benchmarks =
    [
        new EngineSteps(),
        new EngineAllocation(),
        new PlainMoves(),
        new FindMoves(),
        new ReadLevel(),
    ];

    public string Name => "bench";

    public string Help => "[NAME...]  measures speed; names: " + string.Join(", ", s_benchmarks.Select(b => b.Name));

    public int Run(string[] arguments)
    {
        var wanted = s_benchmarks.Where(b => arguments.Length == 0 || arguments.Contains(b.Name)).ToList();
        foreach (var benchmark in wanted)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{benchmark.Name}\t{benchmark.Measure():0.##}\t{benchmark.Unit}"));
        return wanted.Count > 0 ? 0 : 2;
    }
}

/// <summary>A figure worth watching.</summary>
interface IBenchmark
{
    string Name { get; }

    string Unit { get; }

    double Measure();
}
