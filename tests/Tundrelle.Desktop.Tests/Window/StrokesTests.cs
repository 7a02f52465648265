using System.Numerics;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class StrokesTests
{
    [Fact]
    public void Clicks_and_whole_texts_are_heard_in_their_order_but_no_finger_and_no_other_button()
    {
        var heard = new List<Stroke>();
        TestDevice.Draw(_ =>
        {
            TestKeyboard.Type("吉𠮷 🦊");
            TestMouse.Happen(isDown: true, 30, 40);
            TestMouse.Happen(isDown: false, 30, 40);
            TestMouse.Happen(isDown: true, 30, 40, button: 3);
            TestMouse.Happen(isDown: true, 30, 40, device: -1);
            TestKeyboard.Compose("よしだ");
            while (Strokes.Take(out var stroke))
                heard.Add(stroke);
        });
        var place = new Vector2(30, 40);
        Assert.Equal(
            [new(StrokeKind.Text, "吉𠮷 🦊"), new(StrokeKind.Press, Place: place), new(StrokeKind.Release, Place: place), new(StrokeKind.Composed, "よしだ")],
            heard);
    }
}
