using Tundrelle.Game.Screens.Hud.Goals;

namespace Tundrelle.Game.Tests.Screens.Hud;

public sealed class StarScaleTests
{
    [Theory]
    [InlineData(10_000, 30_000, 50_000)]
    [InlineData(45_000, 200_000, 205_000)]
    [InlineData(10, 20, 900_000)]
    public void The_bar_reaches_each_star_at_its_target_however_close_the_targets_are(int first, int second, int third)
    {
        var scale = new StarScale([first, second, third]);

        Assert.Equal(0, scale.FillOf(0));
        Assert.Equal(scale.PlaceOf(1), scale.FillOf(first), 0.001);
        Assert.Equal(scale.PlaceOf(2), scale.FillOf(second), 0.001);
        Assert.Equal(scale.PlaceOf(3), scale.FillOf(third - 1), 0.001);
        Assert.Equal(1, scale.FillOf(third));
        Assert.All([1, 2], star => Assert.True(scale.PlaceOf(star + 1) - scale.PlaceOf(star) > 0.1f));
    }

    [Fact]
    public void Stars_that_have_room_stand_in_proportion_to_their_targets()
    {
        var scale = new StarScale([10_000, 30_000, 50_000]);

        Assert.Equal(0.2, scale.PlaceOf(1) / scale.PlaceOf(3), 0.001);
        Assert.Equal(0.4, scale.FillOf(20_000) / scale.PlaceOf(3), 0.001);
    }
}
