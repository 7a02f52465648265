using System.Numerics;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Engine.Tests.Tweens;

public class TweenTests
{
    private readonly World _world = new();
    private readonly SceneObject _thing;

    public TweenTests() => _thing = new SceneObject(_world, "thing");

    [Fact]
    public void Ends_exactly_on_its_target_and_before_a_routine_that_waits_as_long()
    {
        bool ended = false;
        bool seen = false;
        var host = _thing.Add<Host>();
        host.Later(0, () => host.Start(Steps()));
        _world.Run(0.25);
        Assert.True(seen);
        Assert.Equal(new Vector3(3, 4, 0), _thing.Position);

        IEnumerator<Wait> Steps()
        {
            _thing.MoveTo(new Vector3(3, 4, 0), 0.2f).Ease(Ease.OutBack).OnEnd(() => ended = true);
            yield return Wait.Seconds(0.2f);
            seen = ended;
        }
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 5)]
    public void A_tween_for_looks_skips_its_way_only_when_headless_and_ends_on_time(bool isHeadless, float halfway)
    {
        var world = new World(new WorldOptions { Headless = isHeadless });
        var thing = new SceneObject(world, "thing");
        long endedIn = 0;
        thing.MoveTo(new Vector3(10, 0, 0), 0.2f).Ease(Ease.Linear).ForLooks().OnEnd(() => endedIn = world.Frame);
        world.Run(0.1);
        Assert.Equal(halfway, thing.Position.X, 2);
        world.Run(0.2);
        Assert.Equal((10f, 12L), (thing.Position.X, endedIn));
    }

    [Fact]
    public void The_start_is_read_after_the_delay_and_other_axes_stay_free()
    {
        _thing.MoveTo(new Vector3(10, 99, 0), 0.1f).Ease(Ease.Linear).After(0.1f).Only(Axes.X);
        _thing.Position = new Vector3(5, 7, 0);
        _world.Run(0.15);
        Assert.Equal(7.5f, _thing.Position.X, 2);
        _thing.Position = _thing.Position with { Y = 8 };
        _world.Run(0.1);
        Assert.Equal(new Vector3(10, 8, 0), _thing.Position);
    }

    [Fact]
    public void Punches_and_shakes_that_overlap_end_at_rest()
    {
        for (int i = 0; i < 3; i++)
        {
            _thing.ShakePosition(Vector3.One, 0.3f);
            _thing.PunchScale(Vector3.One, 0.3f);
            _world.Run(0.1);
        }
        _world.Run(0.3);
        Assert.Equal((Vector3.Zero, Vector3.One), (_thing.LocalPosition, _thing.LocalScale));
    }

    [Theory]
    [InlineData(LoopKind.Restart, 3, 1f)]
    [InlineData(LoopKind.BackAndForth, 2, 0f)]
    [InlineData(LoopKind.Continuing, 3, 3f)]
    public void Loops_end_where_their_kind_says(LoopKind kind, int rounds, float x)
    {
        _thing.MoveTo(Vector3.UnitX, 0.1f).Loop(rounds, kind);
        _world.Run(0.1 * rounds + 0.1);
        Assert.Equal(x, _thing.Position.X, 3);
        Assert.False(_thing.IsTweened());
    }

    [Fact]
    public void Destroying_the_object_drops_the_tween_without_its_end()
    {
        _thing.ScaleTo(2, 0.1f).OnEnd(() => Assert.Fail("must not end"));
        _thing.Destroy();
        _world.Run(0.3);
        Assert.Equal(0, _world.Tweens.Count);
    }

    [Fact]
    public void Nothing_begins_on_a_destroyed_object()
    {
        _thing.DestroyNow();
        _thing.ScaleTo(2, 0.1f).OnEnd(() => Assert.Fail("must not end"));
        _world.Run(0.3);
        Assert.Equal(Vector3.One, _thing.LocalScale);
    }

    [Fact]
    public void Each_stage_is_told_and_a_name_stops_all_that_bear_it()
    {
        var told = new List<string>();
        var host = _thing.Add<Host>();
        _thing.MoveTo(Vector3.UnitX, 0.1f).After(0.1f).Named("both")
            .OnStart(() => told.Add("start")).OnEnd(() => told.Add("end")).OnEnd(host, Steps);
        _thing.ScaleTo(2, 0.1f).Named("both").OnEnd(() => told.Add("scaled"));
        _world.Run(0.5);
        Assert.Equal(["scaled", "start", "end", "routine"], told);

        var tween = _thing.ScaleTo(3, 1).Named("both");
        _thing.MoveTo(Vector3.Zero, 1).Named("both");
        _world.Tweens.Stop("both");
        Assert.False(tween.IsAlive || _thing.IsTweened());

        IEnumerator<Wait> Steps()
        {
            told.Add("routine");
            yield break;
        }
    }

    [Fact]
    public void Every_ease_leads_from_start_to_end()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, Easing.At(ease, 0), 3);
            Assert.Equal(1, Easing.At(ease, 1), 3);
        }
    }
}
