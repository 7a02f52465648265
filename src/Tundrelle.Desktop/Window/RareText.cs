using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>
/// Records from SDL's events what MonoGame would leave out: typed texts with characters beyond U+FFFF, such as emoji and some Chinese
/// ones, and what an input method is still composing. MonoGame gets <see cref="Mark"/> in their place, so that the order stays.
/// </summary>
internal static unsafe class RareText
{
    /// <summary>A private character, which no keyboard types.</summary>
    public const char Mark = '\uE000';

    private const uint Composed = 0x302;
    private const uint Typed = 0x303;
    private const uint ComposedLong = 0x305;
    private const int TextStart = 12;
    private const int LongTextStart = 16;

    private static readonly Queue<(string Text, bool IsComposed)> s_texts = [];

    /// <summary>Starts to listen; the window must exist.</summary>
    public static void Listen() => Sdl.Watch(&Hear);

    /// <summary>Dequeues the text of the next mark.</summary>
    public static bool Take(out (string Text, bool IsComposed) text) => s_texts.TryDequeue(out text);

    /// <summary>Makes the input method forget what it is composing. Some still hand it over as typed text.</summary>
    public static void EndComposing()
    {
        Sdl.StopTextInput();
        s_texts.Clear(); // their marks are gone, too
        Sdl.StartTextInput();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint _, nint happened)
    {
        uint kind = *(uint*)happened;
        if (kind is not (Composed or Typed or ComposedLong))
            return 0;
        nint place = kind == ComposedLong ? *(nint*)(happened + LongTextStart) : happened + TextStart;
        string text = Marshal.PtrToStringUTF8(place) ?? "";
        if (kind == Typed && !text.Any(char.IsSurrogate))
            return 0;
        if (kind == ComposedLong)
            Sdl.Free(place);
        s_texts.Enqueue((text, kind != Typed));
        *(uint*)happened = Typed;
        "\uE000\0"u8.CopyTo(new Span<byte>((void*)(happened + TextStart), 4));
        return 0;
    }
}
