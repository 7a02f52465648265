namespace Tundrelle.Play.Benchmarks;

/// <summary>Steps per second of a busy world.</summary>
internal sealed class EngineSteps : IBenchmark
{
    private const int Batch = 1000;

    public string Name => "engine.steps";

    public string Unit => "steps/s";

    public double Measure()
    {
        var world = BusyWorld.Make();
        return Batch * Speed.Rate(() => BusyWorld.Pass(world, Batch), TimeSpan.FromSeconds(0.4));
    }
}
