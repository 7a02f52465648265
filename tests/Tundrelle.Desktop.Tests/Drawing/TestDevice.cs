using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tundrelle.Desktop.Tests.Drawing;

/// <summary>
/// A graphics device without a visible window, for tests that look at pixels. There is one for the whole run, and it is
/// used by one thread only: the library allows no second one.
/// </summary>
internal static class TestDevice
{
    public const int Side = 64;

    private static readonly BlockingCollection<Action<GraphicsDevice?>> s_jobs = [];
    private static readonly Lazy<Thread> s_thread = new(Start);

    /// <summary>Runs a drawing and gives the pixels that it leaves on a black ground, as 0xAABBGGRR.</summary>
    public static uint[] Draw(Action<GraphicsDevice> draw)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only here a window can be opened off screen.");
        _ = s_thread.Value;
        var done = new TaskCompletionSource<uint[]?>();
        s_jobs.Add(device =>
        {
            try
            {
                done.SetResult(device is null ? null : Draw(device, draw));
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        uint[]? pixels = done.Task.GetAwaiter().GetResult();
        Assert.SkipWhen(pixels is null, "This machine has no OpenGL, not even in software.");
        return pixels!;
    }

    /// <summary>A texture of one colour.</summary>
    public static Texture2D Plain(GraphicsDevice device, uint color)
    {
        var texture = new Texture2D(device, 1, 1);
        texture.SetData([color]);
        return texture;
    }

    private static uint[] Draw(GraphicsDevice device, Action<GraphicsDevice> draw)
    {
        using var target = new RenderTarget2D(device, Side, Side);
        device.SetRenderTarget(target);
        device.Clear(Color.Black);
        draw(device);
        device.SetRenderTarget(null);
        uint[] pixels = new uint[Side * Side];
        target.GetData(pixels);
        return pixels;
    }

    private static Thread Start()
    {
        var thread = new Thread(Run) { IsBackground = true };
        thread.Start();
        return thread;
    }

    private static void Run()
    {
        SetEnvironment("SDL_VIDEODRIVER", "offscreen", overwrite: 1);
        var game = new Microsoft.Xna.Framework.Game();
        var graphics = new GraphicsDeviceManager(game) { GraphicsProfile = GraphicsProfile.HiDef };
        GraphicsDevice? device = null;
        try
        {
            // No frame runs: it would also serve the sounds that other tests are playing and stopping.
            ((IGraphicsDeviceManager)graphics).CreateDevice();
            device = graphics.GraphicsDevice;
        }
        catch (NoSuitableGraphicsDeviceException)
        {
        }
        foreach (var job in s_jobs.GetConsumingEnumerable())
            job(device);
    }

    /// <summary>Native libraries do not see what the framework sets.</summary>
    [DllImport("libc", EntryPoint = "setenv")]
    internal static extern int SetEnvironment(string name, string value, int overwrite);
}
