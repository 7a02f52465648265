using System.Numerics;
using Tundrelle.Engine.Effects;

namespace Tundrelle.Engine.Tests.Effects;

public class ParticleTests
{
    private readonly World _seen = new(new WorldOptions { Headless = false });

    [Fact]
    public void A_burst_begins_where_the_object_was_put_after_it_was_activated()
    {
        var emitter = Emitter(_seen, burst: 8);
        emitter.Object.Position = new Vector3(5, 0, 0);
        _seen.Run(0.1);
        Assert.Equal(8, emitter.Particles.Length);
        foreach (var particle in emitter.Particles)
            Assert.InRange(Vector2.Distance(particle.Place, new Vector2(5, 0)), 0, 0.1f);
        _seen.Run(1);
        Assert.Equal(0, emitter.Particles.Length);
    }

    [Fact]
    public void Playing_with_children_repeats_each_after_its_own_delay()
    {
        var emitter = Emitter(_seen, burst: 1);
        var below = Emitter(_seen, burst: 2, emitter.Object);
        below.Delay = 0.5f;
        _seen.Run(3);
        emitter.Play(alsoBelow: true);
        _seen.Run(0.3);
        Assert.Equal((1, 0), (emitter.Particles.Length, below.Particles.Length));
        _seen.Run(0.3);
        Assert.Equal(2, below.Particles.Length);
    }

    [Fact]
    public void A_rate_is_kept_and_a_limit_holds()
    {
        var emitter = Emitter(_seen, burst: 0);
        emitter.Rate = 40;
        emitter.Limit = 30;
        emitter.Loops = true;
        emitter.Life = 10;
        _seen.Run(0.5);
        Assert.InRange(emitter.Particles.Length, 19, 20);
        _seen.Run(2);
        Assert.Equal(30, emitter.Particles.Length);
    }

    [Fact]
    public void Nothing_happens_while_nobody_looks()
    {
        var world = new World();
        ulong chance = world.Looks.State;
        var emitter = Emitter(world, burst: 8);
        emitter.Play(alsoBelow: true);
        world.Run(0.1);
        Assert.Equal(0, emitter.Particles.Length);
        Assert.Equal(chance, world.Looks.State);
    }

    [Fact]
    public void A_trail_forgets_old_places_and_begins_anew_when_shown_again()
    {
        var thing = new SceneObject(_seen, "comet");
        var trail = thing.Add<Trail>();
        for (int i = 0; i < 60; i++)
        {
            thing.Position += new Vector3(0.1f, 0, 0);
            _seen.Step();
        }
        Assert.InRange(trail.Points.Length, 11, 13);
        Assert.True(trail.Points[0].Width < trail.Points[^1].Width);

        thing.Active = false;
        thing.Position = default;
        thing.Active = true;
        _seen.Run(0.05);
        Assert.Equal(1, trail.Points.Length);
    }

    private static ParticleEmitter Emitter(World world, int burst, SceneObject? parent = null)
    {
        var emitter = new SceneObject(world, "emitter", parent).Add<ParticleEmitter>();
        emitter.Burst = burst;
        emitter.Life = 0.5f;
        return emitter;
    }
}
