using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

/// <summary>Reports fingers as the system does, half-way up the window. Like <see cref="TestMouse"/>, for drawings on the test device.</summary>
internal static class TestTouch
{
    public const int Press = 0x700;
    public const int Release = 0x701;
    public const int Motion = 0x702;

    private static bool s_isHeard;

    /// <param name="x">A share of the window's width.</param>
    public static void Happen(int kind, int finger, float x, int window = 1)
    {
        if (!s_isHeard)
            Fingers.Listen();
        s_isHeard = true;
        int[] happened = new int[14];
        (happened[0], happened[4], happened[11]) = (kind, finger, window);
        (happened[6], happened[7]) = (BitConverter.SingleToInt32Bits(x), BitConverter.SingleToInt32Bits(0.5f));
        _ = TestMouse.PushEvent(happened);
    }
}
