using System.Diagnostics;
using System.Globalization;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Bench;

/// <summary>Measures how fast the window draws. Prints one row per figure: name, value, unit.</summary>
internal static class SpeedBench
{
    private const int Rounds = 5;
    private const float RoundSeconds = 2.5f;
    private const float SettleSeconds = 3;

    /// <summary>Goes on from the start of the program to the menu, the map and all other screens. Prints nothing if the menu never takes a click.</summary>
    public static void RunGame(FrameTimer timer, World world, TourBench tour)
    {
        if (StartBench.Measure(timer, world) is not { } seconds)
            return;
        Print("start", seconds, "s");
        var map = new MapBench(timer, world);
        if (map.Enter() is not { } entry)
            return;
        Print("map.entry", entry, "ms");
        map.Settle();
        var (down, up) = (map.FlingDown(), map.FlingUp());
        FrameTime[] frames = [.. down.Frames, .. up.Frames];
        Print("map.frame", frames.Max(static frame => frame.All), "ms");
        Print("map.frame.median", Median(frames.Select(static frame => frame.All)), "ms");
        Print("map.frame.cpu", Median(frames.Select(static frame => frame.Own)), "ms");
        Print("map.allocated", down.Allocated, "bytes");
        Print("map.allocated.again", up.Allocated, "bytes");

        var (slowest, opening) = tour.OpenWindows().MaxBy(static window => window.Value);
        Print("window.open", opening, $"ms ({slowest})");
        tour.PlayLevels();
        tour.Edit();
        GC.Collect(); // the tour's worlds, which the game would not make
        for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < SettleSeconds;) // textures are freed by real time
            timer.Draw(world.Enter());
        Print("memory.tour", Environment.WorkingSet / 1e6, "MB");
    }

    /// <param name="world">An empty world.</param>
    public static void RunBoard(FrameTimer timer, World world)
    {
        var scene = new BenchScene(world);
        var rounds = Enumerable.Range(0, 1 + Rounds).Select(_ => RunRound(timer, scene)).Skip(1).ToList(); // the first warms up
        Print("frame.rate", 1000 / Median(rounds.Select(static round => round.Average(static frame => frame.All))), "frames/s");
        Print("frame.cpu", Median(rounds.SelectMany(static round => round).Select(static frame => frame.Own)), "ms");
    }

    private static FrameTime[] RunRound(FrameTimer timer, BenchScene scene)
    {
        var frames = new FrameTime[(int)(RoundSeconds / World.StepSeconds)];
        for (int i = 0; i < frames.Length; i++)
        {
            scene.Move();
            frames[i] = timer.Draw(scene.World);
        }
        return frames;
    }

    private static double Median(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);

    private static void Print(string name, double value, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{value:0.###}\t{unit}"));
}
