using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Tests.Animation;

public class ClipPlayerTests : IDisposable
{
    private const string Sheet = """
        <clips>
          <clip name="pulse" loops="true">
            <keys scale="0 1, 0.2 1.5 Linear, 0.4 1 Linear" />
          </clip>
          <clip name="open">
            <keys of="lid" turn="0 0, 0.5 90 Linear" active="0 true, 0.25 false" />
            <keys of="missing" turn="0 0, 0.5 90" />
            <call method="Ring(half)" at="0.25" />
            <call method="Ring(begun)" />
          </clip>
          <clip name="close" reverse="open" />
        </clips>
        """;

    private readonly ClipFixture _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Calls_switches_and_ends_come_at_the_same_step_whether_anybody_looks_or_not(bool headless)
    {
        var world = new World(new WorldOptions { Headless = headless });
        var (player, listener, lid) = Box(world);
        world.Run(0.5);
        player.Play("open");
        world.Run(0.25 - World.StepSeconds);
        Assert.True(lid.Active);
        Assert.Equal(headless ? 0 : 42, lid.LocalAngle, 1f);
        world.Step();
        Assert.False(lid.Active);
        Assert.True(world.RunUntil(() => !player.IsPlaying));
        Assert.Equal((60, 90), (world.Frame, lid.LocalAngle));
        world.Run(0.5);
        Assert.Equal(["begun 31", "half 45"], listener.Notes);
    }

    [Fact]
    public void A_reversed_clip_runs_back_with_its_switches()
    {
        var world = new World(new WorldOptions { Headless = false });
        var (player, _, lid) = Box(world);
        player.Play("close");
        world.Step();
        Assert.Equal((87, false), (lid.LocalAngle, lid.Active));
        world.Run(0.3);
        Assert.True(lid.Active);
        world.Run(0.3);
        Assert.Equal(0, lid.LocalAngle);
    }

    [Fact]
    public void A_clip_can_be_handed_to_another_player_which_begins_anew_when_switched_on_again()
    {
        var world = new World(new WorldOptions { Headless = false });
        var overlay = new SceneObject(world, "overlay");
        var player = overlay.Add<ClipPlayer>();
        player.Clip = Box(world).Player.Find("pulse");
        player.Play("pulse");
        world.Run(0.15);
        Assert.InRange(overlay.LocalScale.X, 1.3f, 1.4f);
        player.Enabled = false;
        world.Run(0.1);
        Assert.InRange(overlay.LocalScale.X, 1.3f, 1.4f);
        player.Enabled = true;
        world.Step();
        Assert.Equal(1, overlay.LocalScale.X, 0.05f);
        Assert.True(player.IsPlaying);
    }

    [Fact]
    public void Faults_name_their_line_and_spare_the_rest()
    {
        var sheet = _files.Read("""
            <clips>
              <clip name="a">
                <keys scale="0 1, soon 2" />
                <keys turn="0 0, 1 90 InBetween" />
                <keys turn="0.5 0, 0.2 1" />
                <keys fill="0 1" />
                <keys alpha="0 0, 1 1" />
              </clip>
              <clip name="a" />
              <state name="s" then="nowhere" />
              <clip name="b" loops="true" seconds="5">
                <keys every="2" alpha="0 0, 1 1, 2 0" />
              </clip>
            </clips>
            """);
        Assert.Equal([3, 4, 5, 6, 9, 10, 12], sheet.Faults.Select(fault => fault.Line).Order());
        Assert.Equal(1, sheet.Find("a")!.Seconds);
    }

    [Fact]
    public void Playing_allocates_nothing()
    {
        var world = new World(new WorldOptions { Headless = false });
        var (player, _, _) = Box(world);
        player.Object.Add<Sprite>();
        player.Play("pulse");
        world.Run(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        world.Run(5);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private (ClipPlayer Player, ClipListener Listener, SceneObject Lid) Box(World world)
    {
        var box = new SceneObject(world, "box");
        var lid = new SceneObject(world, "lid", box);
        var player = box.Add<ClipPlayer>();
        player.Clip = _files.Read(Sheet).Find("open");
        return (player, box.Add<ClipListener>(), lid);
    }
}
