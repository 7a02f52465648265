using System.Runtime.InteropServices;
using System.Text;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class RareTextTests
{
    [Fact]
    public void A_text_with_an_emoji_arrives_whole_and_any_other_is_left_to_MonoGame()
    {
        var heard = new List<string>();
        TestDevice.Draw(_ =>
        {
            RareText.Listen();
            Type("Zoë");
            Type("吉𠮷 🦊");
            while (RareText.Take(out string? text))
                heard.Add(text);
        });
        Assert.Equal(["吉𠮷 🦊"], heard);
    }

    private static void Type(string text)
    {
        int[] happened = new int[14];
        happened[0] = 0x303;
        Encoding.UTF8.GetBytes(text, MemoryMarshal.AsBytes(happened.AsSpan(3)));
        _ = TestMouse.PushEvent(happened);
    }
}
