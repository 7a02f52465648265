using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Xna.Framework.Input;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

/// <summary>Reports keys and text as the system does. Like <see cref="TestMouse"/>, for drawings on the test device.</summary>
internal static class TestKeyboard
{
    private const int KeyDown = 0x300;
    private const int Composed = 0x302;
    private const int Typed = 0x303;

    public static void Type(string text) => Happen(Typed, text);

    /// <summary>An input method shows this text while the player still chooses it.</summary>
    public static void Compose(string text) => Happen(Composed, text);

    public static void Press(PlayerInput input, Keys key, Modifiers held = default)
    {
        int[] happened = new int[14];
        (happened[0], happened[6]) = (KeyDown, (int)held);
        TestMouse.Happen(happened);
        input.Press(key);
    }

    private static void Happen(int kind, string text)
    {
        int[] happened = new int[14];
        happened[0] = kind;
        Encoding.UTF8.GetBytes(text, MemoryMarshal.AsBytes(happened.AsSpan(3)));
        TestMouse.Happen(happened);
    }
}
