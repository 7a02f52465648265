using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Desktop.Bench;

/// <summary>The milliseconds that a frame took.</summary>
/// <param name="All">Until it was on the screen.</param>
/// <param name="Own">In the game's own code; the rest is the graphics driver's.</param>
internal readonly record struct FrameTime(double All, double Own);

/// <summary>Draws and measures frames.</summary>
internal sealed class FrameTimer(GraphicsDevice device, Painter painter)
{
    /// <summary>Lets a world take a step and shows it.</summary>
    public FrameTime Draw(World world)
    {
        long start = Stopwatch.GetTimestamp();
        world.Step();
        var own = Show(world, start);
        return new FrameTime(Stopwatch.GetElapsedTime(start).TotalMilliseconds, own.TotalMilliseconds);
    }

    public FrameTime[] DrawFor(World world, float seconds)
    {
        var frames = new FrameTime[(int)Math.Round(seconds / World.StepSeconds)];
        for (int i = 0; i < frames.Length; i++)
            frames[i] = Draw(world);
        return frames;
    }

    public void Show(World world) => Show(world, 0);

    /// <returns>The time from the start until the frame was ready for the driver.</returns>
    private TimeSpan Show(World world, long start)
    {
        if (painter.Gui is not null || GuiScreen.AnyIn(world)) // a world without such a screen clears the last one's frame
            painter.StartGui().Pass(world, World.StepSeconds);
        painter.Prepare(world);
        var own = Stopwatch.GetElapsedTime(start);
        painter.Show();
        device.Present();
        return own;
    }
}
