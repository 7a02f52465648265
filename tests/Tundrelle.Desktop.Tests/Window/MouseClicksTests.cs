using System.Numerics;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class MouseClicksTests
{
    private const int Press = 0x401;
    private const int Release = 0x402;

    [Fact]
    public void A_click_between_two_frames_is_heard_but_no_finger_and_no_other_button()
    {
        var heard = new List<(Vector2, bool)>();
        TestDevice.Draw(_ =>
        {
            MouseClicks.Listen();
            Happen(Press, button: 1);
            Happen(Release, button: 1);
            Happen(Press, button: 3);
            Happen(Press, button: 1, device: -1);
            while (MouseClicks.Take(out var place, out bool isDown))
                heard.Add((place, isDown));
        });
        Assert.Equal([(new Vector2(30, 40), true), (new Vector2(30, 40), false)], heard);
    }

    /// <summary>Reports a button at 30, 40 as the system does.</summary>
    private static void Happen(int kind, int button, int device = 0)
    {
        int[] happened = new int[14];
        (happened[0], happened[3], happened[4], happened[5], happened[6]) = (kind, device, button, 30, 40);
        _ = PushEvent(happened);
    }

    [DllImport("libSDL2-2.0.so.0", EntryPoint = "SDL_PushEvent")]
    private static extern int PushEvent(int[] happened);
}
