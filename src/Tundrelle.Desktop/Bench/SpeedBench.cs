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

    /// <param name="start">Seconds from the start of the program until the menu took a click, if it did.</param>
    public static void Run(GraphicsDevice device, Painter painter, World world, double? start)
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
        if (start is { } seconds)
            Print("start", seconds, "s");
    }

    public static void RunMap(GraphicsDevice device, Painter painter, World world)
    {
        var map = new MapBench(device, painter, world);
        Print("map.entry", map.Enter(), "ms");
        var (longestFrame, allocated) = map.Fling();
        Print("map.frame", longestFrame, "ms");
        Print("map.allocated", allocated, "bytes");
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

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    private static void Print(string name, double value, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}\t{value:0.###}\t{unit}"));
}
