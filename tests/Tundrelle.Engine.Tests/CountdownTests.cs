namespace Tundrelle.Engine.Tests;

public class CountdownTests
{
    private sealed class Display : Component;

    [Fact]
    public void It_follows_the_clock_while_the_world_stands_still()
    {
        var now = new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        var world = new World(new() { Clock = () => now });
        var shown = new List<double>();
        new SceneObject(world, "display").Add<Display>().Start(Countdown.In(TimeSpan.FromSeconds(100)).Run(left => shown.Add(left.TotalSeconds)));
        foreach (double seconds in new[] { 0.5, 0.5, 60, 500, 1 })
        {
            now = now.AddSeconds(seconds);
            world.Run(0.1);
        }
        Assert.Equal([100, 99, 39, 0], shown);
    }

    [Fact]
    public void It_is_stored_as_its_end()
    {
        var world = new World();
        var countdown = Countdown.In(TimeSpan.FromMinutes(20.0001));
        countdown.Save("end");
        world.Preferences.SetString("damaged", "soon");
        Assert.Equal(countdown, Countdown.Load("end"));
        Assert.True(Countdown.Load("damaged").IsOver);
    }
}
