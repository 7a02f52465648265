using System.Runtime.InteropServices;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

/// <summary>Reports mouse buttons as the system does. For drawings on the test device, which have a window.</summary>
internal static class TestMouse
{
    private const int Press = 0x401;
    private const int Release = 0x402;

    private static bool s_isHeard;

    /// <summary>Begins to listen with the first event.</summary>
    public static void Happen(bool isDown, int x, int y, int button = 1, int device = 0)
    {
        int[] happened = new int[14];
        (happened[0], happened[3], happened[4], happened[5], happened[6]) = (isDown ? Press : Release, device, button, x, y);
        Happen(happened);
    }

    public static void Happen(int[] happened)
    {
        if (!s_isHeard)
            Strokes.Listen();
        s_isHeard = true;
        _ = PushEvent(happened);
    }

    [DllImport("libSDL2-2.0.so.0", EntryPoint = "SDL_PushEvent")]
    internal static extern int PushEvent(int[] happened);
}
