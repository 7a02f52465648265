using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class StepClockTests
{
    [Fact]
    public void A_screen_of_about_60_pictures_a_second_gets_one_step_each()
    {
        var clock = new StepClock(speed: 1);
        var chance = new Random(1);
        for (int i = 0; i < 1000; i++)
            Assert.Equal(1, clock.Advance(1 / 59.94 + (chance.NextDouble() - .5) * .002));
    }

    [Theory]
    [InlineData(144, 1, 60)]
    [InlineData(30, 1, 60)]
    [InlineData(60, 5, 300)]
    public void Time_passes_as_fast_as_it_should(int frames, double speed, int steps)
    {
        var clock = new StepClock(speed);
        Assert.InRange(Enumerable.Range(0, frames).Sum(_ => clock.Advance(1.0 / frames)), steps - 1, steps);
    }
}
