using System.Runtime.InteropServices;

namespace Tundrelle.Desktop.Window;

/// <summary>The left and the right key of each kind.</summary>
[Flags]
internal enum Modifiers : ushort
{
    Shift = 0x3,
    Control = 0xC0,

    /// <summary>AltGr, too.</summary>
    Alt = 0x4300,

    /// <summary>The Windows key elsewhere than on macOS.</summary>
    Command = 0xC00,
}

/// <summary>The parts of SDL's events for mouse, keyboard and text that the game reads.</summary>
[StructLayout(LayoutKind.Explicit)]
internal unsafe struct InputEvent
{
    public const uint System = 0x201;
    public const uint KeyDown = 0x300;
    public const uint Composed = 0x302;
    public const uint Typed = 0x303;
    public const uint ComposedLong = 0x305;
    public const uint ButtonDown = 0x401;
    public const uint ButtonUp = 0x402;

    [FieldOffset(0)] public uint Kind;

    /// <summary>The message of the window system.</summary>
    [FieldOffset(8)] public nint Message;
    [FieldOffset(12)] public uint Device;
    [FieldOffset(16)] public byte Button;

    /// <summary>A number for its place on the keyboard.</summary>
    [FieldOffset(16)] public int Key;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;

    /// <summary>With a key.</summary>
    [FieldOffset(24)] public Modifiers Held;

    /// <summary>In UTF-8, with a zero at the end.</summary>
    [FieldOffset(12)] public fixed byte Text[32];

    /// <summary>Must be freed.</summary>
    [FieldOffset(16)] public nint LongText;
}
