using System.Numerics;
using Tundrelle.Game.Screens.Hud.Scenery;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Tests.Screens.Hud.Scenery;

public class WindowSideTests
{
    [Theory]
    [InlineData(-0.75f, 1)]
    [InlineData(0.4f, -1)]
    public void What_frames_the_view_stays_at_the_windows_sides_while_the_backdrop_passes_by_and_is_mirrored(float shift, int scale)
    {
        var world = new LevelScreen(isSeen: true).World;
        var background = world.Root.GetBelow<GamePlayBackgroundUpdator>()!;
        background.Life!.Background = "bg-map-7";
        background.Get<UIBackground>()!.Shift = shift;
        background.Object.LocalScale = new Vector3(scale, 1, 1);
        world.Step();

        var sides = background.Object.GetAllBelow<WindowSide>().ToArray();

        Assert.Equal(2, sides.Length);
        Assert.All(sides, side =>
        {
            Assert.Equal(side.Side * world.View.HalfWidth, side.Object.Position.X, 0.001f);
            Assert.True(side.Object.WorldScale.X > 0);
        });
    }
}
