namespace Tundrelle.Play.Benchmarks;

/// <summary>What a step allocates when it starts no routine and changes no text.</summary>
internal sealed class EngineAllocation : IBenchmark
{
    private const int Steps = 6000;

    public string Name => "engine.alloc";

    public string Unit => "bytes/step";

    public double Measure()
    {
        var world = BusyWorld.Make();
        BusyWorld.Pass(world, Steps);
        long before = GC.GetAllocatedBytesForCurrentThread();
        BusyWorld.Pass(world, Steps);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Steps;
    }
}
