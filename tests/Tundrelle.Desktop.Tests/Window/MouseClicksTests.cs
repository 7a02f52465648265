using System.Numerics;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class MouseClicksTests
{
    [Fact]
    public void A_click_between_two_frames_is_heard_but_no_finger_and_no_other_button()
    {
        var heard = new List<(Vector2, bool)>();
        TestDevice.Draw(_ =>
        {
            TestMouse.Happen(isDown: true, 30, 40);
            TestMouse.Happen(isDown: false, 30, 40);
            TestMouse.Happen(isDown: true, 30, 40, button: 3);
            TestMouse.Happen(isDown: true, 30, 40, device: -1);
            while (MouseClicks.Take(out var place, out bool isDown))
                heard.Add((place, isDown));
        });
        Assert.Equal([(new Vector2(30, 40), true), (new Vector2(30, 40), false)], heard);
    }
}
