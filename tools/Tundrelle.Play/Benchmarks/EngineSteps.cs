using System.Diagnostics;

namespace Tundrelle.Play.Benchmarks;

/// <summary>How fast time passes in a busy world: the median of five runs.</summary>
internal sealed class EngineSteps : IBenchmark
{
    private const int Runs = 5;
    private static readonly TimeSpan s_runTime = TimeSpan.FromMilliseconds(400);

    public string Name => "engine.steps";

    public string Unit => "steps/s";

    public double Measure()
    {
        var world = BusyWorld.Make();
        // The first run only warms up.
        return Enumerable.Range(0, Runs + 1).Select(_ => Run(world)).Skip(1).Order().ElementAt(Runs / 2);
    }

    private static double Run(Engine.World world)
    {
        const int batch = 1000;
        var clock = Stopwatch.StartNew();
        int steps = 0;
        while (clock.Elapsed < s_runTime)
        {
            for (int i = 0; i < batch; i++)
                world.Step();
            steps += batch;
        }
        return steps / clock.Elapsed.TotalSeconds;
    }
}
