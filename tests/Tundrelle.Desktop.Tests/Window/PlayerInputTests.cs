using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class PlayerInputTests
{
    [Fact]
    public void A_press_and_a_release_at_two_places_between_two_frames_are_a_drag()
        => Assert.Equal(["down 30 60", "drag 90 50 by 60 -10", "up 90 50"], Poll(static () =>
        {
            TestMouse.Happen(isDown: true, 30, 40);
            TestMouse.Happen(isDown: false, 90, 50);
        }));

    /// <summary>The system's own mouse rests elsewhere, with no button held.</summary>
    [Fact]
    public void A_press_between_two_frames_comes_before_what_the_mouse_does_now()
    {
        var heard = Poll(static () => TestMouse.Happen(isDown: true, 30, 40));
        Assert.Equal("down 30 60", heard[0]);
        Assert.Equal(["down", "drag", "up"], heard.Select(static what => what.Split(' ')[0]));
    }

    private static List<string> Poll(Action happen)
    {
        var world = new World();
        var heard = new List<string>();
        world.Input.Down += place => heard.Add($"down {place.X} {place.Y}");
        world.Input.Drag += (place, way) => heard.Add($"drag {place.X} {place.Y} by {way.X} {way.Y}");
        world.Input.Up += place => heard.Add($"up {place.X} {place.Y}");
        TestDevice.Draw(_ =>
        {
            happen();
            new PlayerInput(world.Input).Poll(height: 100);
        });
        world.Step();
        return heard;
    }
}
