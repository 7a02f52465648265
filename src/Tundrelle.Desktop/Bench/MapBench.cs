using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Desktop.Bench;

/// <summary>Measures the map of a player at level 5,000: its first opening, and flings across a whole page.</summary>
internal sealed class MapBench(GraphicsDevice device, Painter painter, World world)
{
    private const int Level = 5000;
    private const float SettleSeconds = 5;
    private const float FlingSeconds = 3;

    /// <summary>Milliseconds from the request to the map's first picture, with composing the lands.</summary>
    public double Enter()
    {
        GameStart.Begin(world, new StartOptions(Level: Level, Unlock: Level));
        DrawFor(SettleSeconds);
        var watch = Stopwatch.StartNew();
        StackManager.instance.SpawnUIScreen("EpisodeScreen");
        DrawFrame();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>The longest frame in milliseconds, and the bytes allocated, of a fling over blocks that were seen before.</summary>
    public (double LongestFrame, long Allocated) Fling()
    {
        DrawFor(SettleSeconds);
        var map = EpisodeScrollManager.Instance!;
        map.ShowLevel(Level - UserProfile.EpisodeContentTotalLevels + 1, FlingSeconds);
        double first = DrawFor(FlingSeconds);
        long before = GC.GetAllocatedBytesForCurrentThread();
        map.ShowLevel(Level, FlingSeconds);
        return (Math.Max(first, DrawFor(FlingSeconds)), GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <returns>The longest frame in milliseconds.</returns>
    private double DrawFor(float seconds)
    {
        double longest = 0;
        for (int frame = 0; frame < seconds / World.StepSeconds; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            DrawFrame();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return longest;
    }

    private void DrawFrame()
    {
        world.Step();
        painter.Prepare(world);
        painter.Show();
        device.Present();
    }
}
