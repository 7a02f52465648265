using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>
/// Records every press and release of the primary mouse button from SDL's events. MonoGame only reports the current state, so
/// polling it would miss clicks shorter than a frame, as on touch pads or slow machines.
/// </summary>
internal static unsafe class MouseClicks
{
    private const uint Press = 0x401;
    private const uint Release = 0x402;
    private const byte FirstButton = 1;

    /// <summary>The device id of mouse events that SDL synthesises from touches.</summary>
    private const uint Finger = uint.MaxValue;

    private static readonly Queue<(Vector2 Place, bool IsDown)> s_clicks = [];

    /// <summary>Starts to listen; the window must exist.</summary>
    public static void Listen() => Sdl.Watch(&Hear);

    /// <summary>Dequeues the next press or release, in pixels from the window's upper left corner.</summary>
    public static bool Take(out Vector2 place, out bool isDown)
    {
        bool isThere = s_clicks.TryDequeue(out var click);
        (place, isDown) = click;
        return isThere;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint _, nint happened)
    {
        var button = (ButtonEvent*)happened;
        if (button->Kind is Press or Release && button->Button == FirstButton && button->Device != Finger)
            s_clicks.Enqueue((new Vector2(button->X, button->Y), button->Kind == Press));
        return 0;
    }

    [StructLayout(LayoutKind.Explicit)]
    private readonly struct ButtonEvent
    {
        [FieldOffset(0)] public readonly uint Kind;
        [FieldOffset(12)] public readonly uint Device;
        [FieldOffset(16)] public readonly byte Button;
        [FieldOffset(20)] public readonly int X;
        [FieldOffset(24)] public readonly int Y;
    }
}
