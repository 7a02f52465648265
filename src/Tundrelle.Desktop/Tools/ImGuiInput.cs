using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using ImGuiNET;
using Microsoft.Xna.Framework.Input;
using Tundrelle.Desktop.Outside;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tools;

/// <summary>Queues pointer, keys and typed text for Dear ImGui's next frame, and lends it the clipboard.</summary>
internal static unsafe class ImGuiInput
{
    private static nint s_pasted;

    public static void Connect()
    {
        var io = ImGui.GetIO();
        io.GetClipboardTextFn = (nint)(delegate* unmanaged[Cdecl]<nint, nint>)&Paste;
        io.SetClipboardTextFn = (nint)(delegate* unmanaged[Cdecl]<nint, nint, void>)&Copy;
    }

    public static void Point(Vector2 place, bool isDown)
    {
        ImGui.GetIO().AddMousePosEvent(place.X, place.Y);
        ImGui.GetIO().AddMouseButtonEvent(0, isDown);
    }

    public static void Turn(Vector2 notches) => ImGui.GetIO().AddMouseWheelEvent(-notches.X, notches.Y);

    public static void Type(string text)
    {
        foreach (char character in text)
            ImGui.GetIO().AddInputCharacterUTF16(character);
    }

    /// <summary>Types text that belongs into the field in spite of what the player does next. A click would end the typing in the same frame.</summary>
    public static void TypeAhead(string text)
    {
        Type(text);
        // After text, a movement begins a new frame.
        ImGui.GetIO().AddMousePosEvent(-1, -1);
    }

    public static void Press(Keys key, Modifiers held)
    {
        ImGui.GetIO().AddKeyEvent(ImGuiKey.ImGuiMod_Ctrl, (held & Modifiers.Control) != 0);
        ImGui.GetIO().AddKeyEvent(ImGuiKey.ImGuiMod_Shift, (held & Modifiers.Shift) != 0);
        Report(key, isDown: true);
    }

    public static void Report(Keys key, bool isDown)
    {
        if (KeyOf(key) is not ImGuiKey.None and var known)
            ImGui.GetIO().AddKeyEvent(known, isDown);
    }

    /// <summary>The keys that text fields use.</summary>
    private static ImGuiKey KeyOf(Keys key) => key switch
    {
        >= Keys.A and <= Keys.Z => ImGuiKey.A + (key - Keys.A),
        Keys.LeftControl or Keys.RightControl => ImGuiKey.ImGuiMod_Ctrl,
        Keys.LeftShift or Keys.RightShift => ImGuiKey.ImGuiMod_Shift,
        Keys.LeftAlt or Keys.RightAlt => ImGuiKey.ImGuiMod_Alt,
        Keys.LeftWindows or Keys.RightWindows => ImGuiKey.ImGuiMod_Super,
        Keys.Back => ImGuiKey.Backspace,
        Keys.Left => ImGuiKey.LeftArrow,
        Keys.Right => ImGuiKey.RightArrow,
        Keys.Delete or Keys.Enter or Keys.Tab or Keys.Escape or Keys.Home or Keys.End or Keys.Insert => Enum.Parse<ImGuiKey>(key.ToString()),
        _ => ImGuiKey.None,
    };

    /// <summary>The text must stay valid until the next call.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Paste(nint _)
    {
        Marshal.FreeCoTaskMem(s_pasted);
        return s_pasted = Marshal.StringToCoTaskMemUTF8(Sdl.GetClipboardText());
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Copy(nint _, nint text) => Sdl.SetClipboardText(Marshal.PtrToStringUTF8(text) ?? "");
}
