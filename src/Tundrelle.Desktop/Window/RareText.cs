using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>
/// Records typed texts with characters beyond U+FFFF, such as emoji and some Chinese ones, from SDL's events. MonoGame would leave
/// these characters out, so it gets such a text empty.
/// </summary>
internal static unsafe class RareText
{
    private const uint Typed = 0x303;
    private const int TextStart = 12;

    private static readonly Queue<string> s_texts = [];

    /// <summary>Starts to listen; the window must exist.</summary>
    public static void Listen() => Sdl.Watch(&Hear);

    /// <summary>Dequeues the next text.</summary>
    public static bool Take([MaybeNullWhen(false)] out string text) => s_texts.TryDequeue(out text);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint _, nint happened)
    {
        if (*(uint*)happened == Typed && Marshal.PtrToStringUTF8(happened + TextStart) is { } text && text.Any(char.IsSurrogate))
        {
            s_texts.Enqueue(text);
            *(byte*)(happened + TextStart) = 0;
        }
        return 0;
    }
}
