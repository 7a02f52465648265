using System.Diagnostics;
using System.Globalization;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Bench;

/// <summary>Measures how fast the window draws. Prints one row per figure: name, value, unit.</summary>
internal static class SpeedBench
{
    private const int Rounds = 5;
    private const int FramesPerRound = 150;

    /// <summary>Goes on from the start of the program to the menu and the map. Prints nothing if the menu never takes a click.</summary>
    public static void RunGame(GraphicsDevice device, Painter painter, World world)
    {
        if (StartBench.Measure(device, painter, world) is not { } seconds)
            return;
        Print("start", seconds, "s");
        var map = new MapBench(device, painter, world);
        if (map.Enter() is not { } entry)
            return;
        Print("map.entry", entry, "ms");
        map.Settle();
        var (down, up) = (map.FlingDown(), map.FlingUp());
        double[] frames = [.. down.Frames, .. up.Frames];
        Print("map.frame", frames.Max(), "ms");
        Print("map.frame.median", Median(frames), "ms");
        Print("map.allocated", down.Allocated, "bytes");
        Print("map.allocated.again", up.Allocated, "bytes");
        Print("map.memory", Environment.WorkingSet / 1e6, "MB");
    }

    /// <param name="world">An empty world.</param>
    public static void RunBoard(GraphicsDevice device, Painter painter, World world)
    {
        var scene = new BenchScene(world);
        var rates = new List<double>();
        var costs = new List<double>();
        RunRound(device, painter, world, scene); // warms up
        for (int i = 0; i < Rounds; i++)
        {
            var (all, own) = RunRound(device, painter, world, scene);
            rates.Add(FramesPerRound / all.TotalSeconds);
            costs.Add(own.TotalMilliseconds / FramesPerRound);
        }
        Print("frame.rate", Median(rates), "frames/s");
        Print("frame.cpu", Median(costs), "ms");
    }

    /// <summary>The total time of the frames, and the share spent in our code; the rest is the graphics driver's.</summary>
    private static (TimeSpan All, TimeSpan Own) RunRound(GraphicsDevice device, Painter painter, World world, BenchScene scene)
    {
        var (all, own) = (Stopwatch.StartNew(), new Stopwatch());
        for (int i = 0; i < FramesPerRound; i++)
        {
            own.Start();
            scene.Step();
            painter.Prepare(world);
            own.Stop();
            painter.Show();
            device.Present();
        }
        return (all.Elapsed, own.Elapsed);
    }

    private static double Median(IReadOnlyList<double> values) => values.Order().ElementAt(values.Count / 2);

    private static void Print(string name, double value, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{value:0.###}\t{unit}"));
}
