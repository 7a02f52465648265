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
        Run(world);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(world);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Steps;
    }

    private static void Run(Engine.World world)
    {
        for (int i = 0; i < Steps; i++)
            world.Step();
    }
}
