using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;

namespace Tundrelle.Desktop.Outside;

/// <summary>The functions of SDL that MonoGame loads but does not offer.</summary>
internal static unsafe class Sdl
{
    private static readonly Lazy<nint> s_library = new(static () => NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0",
        typeof(Microsoft.Xna.Framework.Game).Assembly, null));

    public static string GetClipboardText()
    {
        nint text = ((delegate* unmanaged[Cdecl]<nint>)Function("SDL_GetClipboardText"))();
        string copy = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return copy;
    }

    public static void Free(nint memory) => ((delegate* unmanaged[Cdecl]<nint, void>)Function("SDL_free"))(memory);

    public static bool SetClipboardText(string text) => Call("SDL_SetClipboardText", text);

    public static bool OpenUrl(string address) => Call("SDL_OpenURL", address);

    /// <summary>Starts the video system. Returns the name of its driver, such as "x11", or null if there is none.</summary>
    public static string? StartVideo()
    {
        const uint video = 0x20;
        // Trying Wayland outside a desktop session prints an error of its own. The environment variable overrides this hint.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is null)
            SetHint("SDL_VIDEODRIVER"u8, "x11,kmsdrm,offscreen"u8);
        // Without the first, Windows hides an input method's list of words. The second reports long compositions whole.
        SetHint("SDL_IME_SHOW_UI"u8, "1"u8);
        SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT"u8, "1"u8);
        return ((delegate* unmanaged[Cdecl]<uint, int>)Function("SDL_InitSubSystem"))(video) == 0
            ? Marshal.PtrToStringUTF8(((delegate* unmanaged[Cdecl]<nint>)Function("SDL_GetCurrentVideoDriver"))())
            : null;
    }

    /// <summary>Makes the input method forget what it is composing. Some still hand it over, as typed text.</summary>
    public static void ResetInputMethod()
    {
        ((delegate* unmanaged[Cdecl]<void>)Function("SDL_StopTextInput"))();
        ((delegate* unmanaged[Cdecl]<void>)Function("SDL_StartTextInput"))();
    }

    /// <summary>Says where the caret is, in pixels from the window's upper left corner. An input method opens its lists beside it.</summary>
    public static void PlaceCaret(Rectangle caret)
        => ((delegate* unmanaged[Cdecl]<Rectangle*, void>)Function("SDL_SetTextInputRect"))(&caret);

    /// <summary>Where each screen lies on the desktop.</summary>
    public static Rectangle[] FindScreens()
    {
        var screens = new Rectangle[Math.Max(0, ((delegate* unmanaged[Cdecl]<int>)Function("SDL_GetNumVideoDisplays"))())];
        fixed (Rectangle* first = screens)
        {
            for (int i = 0; i < screens.Length; i++)
                _ = ((delegate* unmanaged[Cdecl]<int, Rectangle*, int>)Function("SDL_GetDisplayBounds"))(i, first + i);
        }
        return screens;
    }

    public static void SetWindowMinimumSize(nint window, int width, int height)
        => ((delegate* unmanaged[Cdecl]<nint, int, int, void>)Function("SDL_SetWindowMinimumSize"))(window, width, height);

    /// <summary>A maximized window that is minimized does not count as maximized.</summary>
    public static bool IsMaximized(nint window) => HasFlag(window, 0x80);

    public static bool IsMinimized(nint window) => HasFlag(window, 0x40);

    public static void MaximizeWindow(nint window) => ((delegate* unmanaged[Cdecl]<nint, void>)Function("SDL_MaximizeWindow"))(window);

    public static void HideWindow(nint window) => ((delegate* unmanaged[Cdecl]<nint, void>)Function("SDL_HideWindow"))(window);

    /// <summary>Says whether SDL raises events of a kind. Without typed texts, no input method gets the keys.</summary>
    public static void EnableEvents(uint kind, bool enabled)
        => ((delegate* unmanaged[Cdecl]<uint, int, byte>)Function("SDL_EventState"))(kind, enabled ? 1 : 0);

    /// <summary>Tells SDL which of Shift, Ctrl, Alt and their like are held, as X11 has them.</summary>
    public static void SetModifiers(int x11)
    {
        const int known = 0x4FC3;
        int held = ((delegate* unmanaged[Cdecl]<int>)Function("SDL_GetModState"))() & ~known;
        foreach (var (theirs, ours) in (ReadOnlySpan<(int, int)>)[(1, 1), (4, 0x40), (8, 0x100), (0x40, 0x400), (0x80, 0x4000)])
            held |= (x11 & theirs) != 0 ? ours : 0;
        ((delegate* unmanaged[Cdecl]<int, void>)Function("SDL_SetModState"))(held);
    }

    /// <summary>Lets a function hear every event as it happens. Its second argument points to the event.</summary>
    public static void Watch(delegate* unmanaged[Cdecl]<nint, nint, int> hear)
        => ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint, void>)Function("SDL_AddEventWatch"))(hear, 0);

    private static bool HasFlag(nint window, uint flag) => (((delegate* unmanaged[Cdecl]<nint, uint>)Function("SDL_GetWindowFlags"))(window) & flag) != 0;

    private static void SetHint(ReadOnlySpan<byte> name, ReadOnlySpan<byte> value)
    {
        fixed (byte* first = name, second = value)
            ((delegate* unmanaged[Cdecl]<byte*, byte*, int>)Function("SDL_SetHint"))(first, second);
    }

    /// <summary>Calls a function that takes a text and returns 0 on success.</summary>
    private static bool Call(string function, string text)
    {
        fixed (byte* bytes = System.Text.Encoding.UTF8.GetBytes(text + '\0'))
            return ((delegate* unmanaged[Cdecl]<byte*, int>)Function(function))(bytes) == 0;
    }

    public static nint Function(string name) => NativeLibrary.GetExport(s_library.Value, name);
}
