using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>
/// Under Linux, SDL shows the input method every key first, and loses some on the way. Several keep the press or the release of Shift and
/// Ctrl, so that SDL tells them the wrong ones: here X11 says which are held. The Korean one of IBus hands keys that it does not use back in
/// a way that SDL does not know; while it was on, Backspace, Enter and digits did nothing. So keys that no method needs pass IBus by.
/// </summary>
internal static unsafe class X11Keys
{
    // Symbols that X11 has for keys.
    private const long FirstWithoutLetter = 0xFF00;
    private const long FirstOfAlphabets = 0xFF20;
    private const long LastOfAlphabets = 0xFF3F;
    private const long LeftShift = 0xFFE1;
    private const long RightShift = 0xFFE2;
    private const long RightAlt = 0xFFEA;
    private const long LastModifier = 0xFFEE;

    private static readonly bool[] s_isDown = new bool[256];

    private static nint s_lookupString;
    private static bool s_hasIBus;
    private static bool s_isComposing;

    /// <summary>The Korean input method is on; null while nothing has shown whether it is.</summary>
    private static bool? s_isKorean;

    /// <summary>SDL is reporting a key that IBus does not see.</summary>
    private static bool s_isPassing;

    /// <summary>The last key that went down.</summary>
    private static int s_key;

    /// <summary>What the keys type that SDL shows IBus, until it has reported them or IBus has answered; 0 if nothing.</summary>
    private static readonly List<byte> s_shown = [];

    /// <summary>The last one of them may still be reported.</summary>
    private static bool s_isShowing;

    /// <summary>Starts to listen, before <see cref="Strokes"/> does.</summary>
    public static void Listen()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libX11.so.6", out nint x11))
            return;
        // SDL uses IBus unless one of these names the other framework.
        string framework = Environment.GetEnvironmentVariable("SDL_IM_MODULE") ?? Environment.GetEnvironmentVariable("XMODIFIERS") ?? "";
        s_hasIBus = !framework.Contains("fcitx");
        s_lookupString = NativeLibrary.GetExport(x11, "XLookupString");
        Sdl.EnableEvents(InputEvent.System, true);
        Sdl.Watch(&Hear);
    }

    /// <summary>Call it when all events have been heard. IBus has answered by then.</summary>
    public static void Settle()
    {
        // The Korean method composes every letter.
        if (s_shown.Exists(static letter => char.IsAsciiLetter((char)letter)))
            s_isKorean = false;
        s_shown.Clear();
        s_isShowing = false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint _, nint happened)
    {
        var what = (InputEvent*)happened;
        if (s_isPassing)
            PassBy(false);
        byte next = s_shown.Count > 0 ? s_shown[0] : (byte)0;
        switch (what->Kind)
        {
            case InputEvent.System:
                HearSystem((SystemMessage*)what->Message);
                break;
            case InputEvent.KeyDown:
                s_isDown[s_key] = true;
                if (!s_isShowing)
                    break;
                if (s_shown[^1] != 0)
                    s_isKorean = false;
                s_shown.RemoveAt(s_shown.Count - 1);
                s_isShowing = false;
                break;
            case InputEvent.Composed when what->Text[0] != 0:
                (s_isComposing, s_isKorean) = (true, IsKorean(what->Text));
                Answer();
                break;
            case InputEvent.Composed when s_isComposing:
                s_isComposing = false;
                if (next == 0)
                    Answer();
                break;
            case InputEvent.Composed when s_isKorean != false && next != 0 && !char.IsAsciiLetter((char)next):
                // Nothing was composed, and nothing is: the key has been handed back.
                what->Kind = InputEvent.Typed;
                (what->Text[0], what->Text[1]) = (next, 0);
                Answer();
                break;
            case InputEvent.Typed when !IsKorean(what->Text):
                s_shown.Clear();
                s_isShowing = false;
                break;
        }
        return 0;
    }

    private static void Answer()
    {
        if (s_shown.Count > 0)
            s_shown.RemoveAt(0);
        s_isShowing &= s_shown.Count > 0;
    }

    private static void HearSystem(SystemMessage* message)
    {
        if (message->Source != SystemMessage.X11)
            return;
        if (message->Kind is SystemMessage.KeyPress or SystemMessage.KeyRelease)
            Sdl.SetModifiers(message->Modifiers);
        switch (message->Kind)
        {
            case SystemMessage.KeyPress when s_hasIBus:
                HearPress(message->Key & 0xFF, message);
                break;
            case SystemMessage.KeyRelease when s_hasIBus:
                HearRelease(message->Key & 0xFF, message);
                break;
            case SystemMessage.FocusIn:
                s_isKorean = null;
                break;
        }
    }

    private static void HearPress(int key, SystemMessage* message)
    {
        long symbol = SymbolOf(message, out byte letter);
        (s_key, s_isDown[key], s_isShowing) = (key, false, false);
        if (symbol is RightAlt or (>= FirstOfAlphabets and <= LastOfAlphabets) || symbol == ' ' && (message->Modifiers & SystemMessage.Switching) != 0)
        {
            // Another alphabet or method may be on now.
            s_isKorean = null;
            s_shown.Clear();
        }
        else if (symbol >= FirstWithoutLetter && !s_isComposing && s_isKorean != false && s_shown.Count == 0 && symbol is not (LeftShift or RightShift))
        {
            PassBy(true);
        }
        else if (symbol is < LeftShift or > LastModifier)
        {
            s_shown.Add(letter);
            s_isShowing = true;
        }
    }

    /// <summary>Input methods need the release of a modifier that was pressed alone.</summary>
    private static void HearRelease(int key, SystemMessage* message)
    {
        if (s_isDown[key] && !(key == s_key && SymbolOf(message, out _) is >= LeftShift and <= LastModifier))
            PassBy(true);
        s_isDown[key] = false;
    }

    /// <param name="letter">The character that the key types, if it is one of ASCII, else 0.</param>
    private static long SymbolOf(SystemMessage* message, out byte letter)
    {
        byte* typed = stackalloc byte[8];
        long symbol = 0;
        int length = ((delegate* unmanaged[Cdecl]<int*, byte*, int, long*, nint, int>)s_lookupString)(&message->Kind, typed, 8, &symbol, 0);
        letter = length == 1 && *typed is >= (byte)' ' and < 127 ? *typed : (byte)0;
        return symbol;
    }

    /// <summary>Without typed texts, SDL asks no input method about a key. Once it has reported the key, it goes on to what that types.</summary>
    private static void PassBy(bool begins)
    {
        s_isPassing = begins;
        Sdl.EnableEvents(InputEvent.Typed, !begins);
    }

    private static bool IsKorean(byte* text)
        => Marshal.PtrToStringUTF8((nint)text) is { Length: > 0 } read && read[^1] is (>= 'ㄱ' and <= 'ㆎ') or (>= '가' and <= '힣');

    /// <summary>SDL's copy of an event of the window system, with what X11 says of a key.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct SystemMessage
    {
        public const int X11 = 2;
        public const int KeyPress = 2;
        public const int KeyRelease = 3;
        public const int FocusIn = 9;

        /// <summary>With Shift, Ctrl, Alt or Super, the space bar switches to another alphabet or method.</summary>
        public const int Switching = 0x4D;

        [FieldOffset(4)] public int Source;
        [FieldOffset(8)] public int Kind;
        [FieldOffset(88)] public int Modifiers;
        [FieldOffset(92)] public int Key;
    }
}
