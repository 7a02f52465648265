using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Outside;
using Tundrelle.Engine.Input;

namespace Tundrelle.Desktop.Window;

/// <summary>Records what fingers do on a touch screen, from SDL's events: on the desktop MonoGame's touch panel hears of none.</summary>
internal static unsafe class Fingers
{
    private const uint Press = 0x700;
    private const uint Release = 0x701;
    private const uint Motion = 0x702;

    private static readonly Queue<Touch> s_touches = [];

    /// <summary>Starts to listen; the window must exist.</summary>
    public static void Listen() => Sdl.Watch(&Hear);

    /// <summary>Dequeues the next press, movement or release.</summary>
    public static bool Take(out Touch touch) => s_touches.TryDequeue(out touch);

    /// <summary>The fingers on a touch pad, which macOS reports too, are in no window.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint _, nint happened)
    {
        var finger = (FingerEvent*)happened;
        PointerPhase? phase = finger->Kind switch
        {
            Press => PointerPhase.Down,
            Motion => PointerPhase.Move,
            Release => PointerPhase.Up,
            _ => null,
        };
        if (phase is { } known && finger->Window != 0)
            s_touches.Enqueue(new(finger->Id, new Vector2(finger->X, finger->Y), known));
        return 0;
    }

    /// <param name="Place">A share of the window's size, from its upper left corner.</param>
    public readonly record struct Touch(long Finger, Vector2 Place, PointerPhase Phase);

    [StructLayout(LayoutKind.Explicit)]
    private readonly struct FingerEvent
    {
        [FieldOffset(0)] public readonly uint Kind;
        [FieldOffset(16)] public readonly long Id;
        [FieldOffset(24)] public readonly float X;
        [FieldOffset(28)] public readonly float Y;
        [FieldOffset(44)] public readonly uint Window;
    }
}
