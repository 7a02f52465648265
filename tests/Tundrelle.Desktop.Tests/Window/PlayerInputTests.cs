using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class PlayerInputTests
{
    [Fact]
    public void A_press_and_a_release_at_two_places_between_two_frames_are_a_drag()
    {
        var world = new World();
        var heard = new List<string>();
        world.Input.Down += place => heard.Add($"down {place.X} {place.Y}");
        world.Input.Drag += (place, way) => heard.Add($"drag {place.X} {place.Y} by {way.X} {way.Y}");
        world.Input.Up += place => heard.Add($"up {place.X} {place.Y}");
        TestDevice.Draw(_ =>
        {
            TestMouse.Happen(isDown: true, 30, 40);
            TestMouse.Happen(isDown: false, 90, 50);
            new PlayerInput(world.Input).Poll(height: 100);
        });
        world.Step();
        Assert.Equal(["down 30 60", "drag 90 50 by 60 -10", "up 90 50"], heard);
    }
}
