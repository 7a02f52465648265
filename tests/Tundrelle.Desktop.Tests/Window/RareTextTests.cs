using System.Runtime.InteropServices;
using System.Text;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class RareTextTests
{
    [Fact]
    public void Emoji_and_compositions_arrive_whole_and_any_other_text_is_left_to_MonoGame()
    {
        var heard = new List<(string Text, bool IsComposed)>();
        TestDevice.Draw(_ =>
        {
            RareText.Listen();
            Type(0x303, "Zoë");
            Type(0x303, "吉𠮷 🦊");
            Type(0x302, "よしだ");
            while (RareText.Take(out var text))
                heard.Add(text);
        });
        Assert.Equal([("吉𠮷 🦊", false), ("よしだ", true)], heard);
    }

    private static void Type(int kind, string text)
    {
        int[] happened = new int[14];
        happened[0] = kind;
        Encoding.UTF8.GetBytes(text, MemoryMarshal.AsBytes(happened.AsSpan(3)));
        _ = TestMouse.PushEvent(happened);
    }
}
