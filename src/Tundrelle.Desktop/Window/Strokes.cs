using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>What the player does with keyboard and mouse button.</summary>
internal enum StrokeKind
{
    /// <summary>The primary button of the mouse goes down.</summary>
    Press,
    Release,

    /// <summary>A key goes down. MonoGame says which.</summary>
    Key,

    /// <summary>Text is typed, or handed over by an input method.</summary>
    Text,

    /// <summary>An input method shows a text that it still composes; an empty one when it has ended.</summary>
    Composed,
}

/// <param name="Place">Of the mouse, in pixels from the window's upper left corner.</param>
/// <param name="IsV">It is the key that has the V on an English keyboard.</param>
/// <param name="Held">The modifiers that are held with a key.</param>
internal readonly record struct Stroke(StrokeKind Kind, string Text = "", Vector2 Place = default, bool IsV = false, Modifiers Held = default);

/// <summary>
/// Records clicks, keys and typed text in their order, from SDL's events. MonoGame would miss clicks that are shorter than a frame, as on
/// touch pads or slow machines, and leave out emoji and what an input method is composing.
/// </summary>
internal static unsafe class Strokes
{
    private const byte FirstButton = 1;
    private const int V = 25;

    /// <summary>The device id of mouse events that SDL synthesises from touches.</summary>
    private const uint Finger = uint.MaxValue;

    private static readonly Queue<Stroke> s_strokes = [];

    /// <summary>Starts to listen; the window must exist.</summary>
    public static void Listen() => Sdl.Watch(&Hear);

    public static bool Take(out Stroke stroke) => s_strokes.TryDequeue(out stroke);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint _, nint happened)
    {
        var what = (InputEvent*)happened;
        switch (what->Kind)
        {
            case InputEvent.ButtonDown or InputEvent.ButtonUp when what->Button == FirstButton && what->Device != Finger:
                s_strokes.Enqueue(new(what->Kind == InputEvent.ButtonDown ? StrokeKind.Press : StrokeKind.Release, Place: new Vector2(what->X, what->Y)));
                break;
            case InputEvent.KeyDown:
                s_strokes.Enqueue(new(StrokeKind.Key, IsV: what->Key == V, Held: what->Held));
                break;
            case InputEvent.Typed or InputEvent.Composed:
                Note((nint)what->Text);
                break;
            case InputEvent.ComposedLong:
                Note(what->LongText);
                Sdl.Free(what->LongText);
                break;
        }
        return 0;

        void Note(nint text)
            => s_strokes.Enqueue(new(what->Kind == InputEvent.Typed ? StrokeKind.Text : StrokeKind.Composed, Marshal.PtrToStringUTF8(text) ?? ""));
    }
}
