using System.Runtime.CompilerServices;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Tests.Scenes;

public class LifeCycleTests
{
    private readonly World _world = new();

    [Fact]
    public void A_search_by_base_class_finds_the_oldest_component_that_is_not_destroyed()
    {
        var world = new World();
        Sprite[] sprites = [.. Enumerable.Range(0, 6).Select(_ => new SceneObject(world).Add<Sprite>())];
        foreach (var sprite in sprites)
        {
            Assert.Same(sprite, world.FindComponent<Visual>());
            sprite.Destroy();
            world.Step();
        }
        Assert.Null(world.FindComponent<Visual>());
    }

    [Fact]
    public void What_was_destroyed_is_soon_forgotten()
    {
        Sprite[] others = [.. Enumerable.Range(0, 6).Select(_ => new SceneObject(_world).Add<Sprite>())];
        var gone = AddAndDestroy();
        _world.Run(11);
        GC.Collect();
        Assert.False(gone.TryGetTarget(out _));
        Assert.All(others, static other => Assert.False(other.IsDestroyed));

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference<Sprite> AddAndDestroy()
        {
            var sprite = new SceneObject(_world).Add<Sprite>();
            sprite.Object.Destroy();
            return new(sprite);
        }
    }

    [Fact]
    public void Callbacks_come_in_order_and_creation_only_once()
    {
        var thing = new SceneObject(_world, "thing", null, active: false);
        var host = thing.Add<Host>();
        Assert.Empty(host.Notes);

        thing.Active = true;
        Assert.Equal(["create", "enable"], host.Notes);
        _world.Step();
        thing.Active = false;
        thing.Active = true;
        _world.Step();
        thing.Destroy();
        Assert.False(thing.IsDestroyed);
        _world.Step();

        Assert.Equal(["create", "enable", "first", "tick", "disable", "enable", "tick", "disable", "destroy"], host.Notes);
        Assert.Null(thing.Live());
    }

    [Fact]
    public void A_parent_switches_what_is_below_it()
    {
        var parent = new SceneObject(_world, "parent");
        var child = new SceneObject(_world, "child", parent) { Active = false };
        var host = child.Add<Host>();
        parent.Active = false;
        child.Active = true;
        Assert.Empty(host.Notes);
        parent.Active = true;
        Assert.True(child.IsActiveInScene);
        Assert.Equal(["create", "enable"], host.Notes);
    }

    [Fact]
    public void A_failing_callback_is_reported_and_the_world_goes_on()
    {
        _world.Log.Sink = _ => { };
        new SceneObject(_world, "bad").Add<Failing>();
        var good = new SceneObject(_world, "good").Add<Host>();
        _world.Step();
        Assert.Equal(1, _world.Log.ErrorCount);
        Assert.Contains("tick", good.Notes);
    }

    [Fact]
    public void A_failure_while_the_game_closes_keeps_nobody_else_from_saving()
    {
        _world.Log.Sink = _ => { };
        _world.Quitting += static () => throw new InvalidOperationException();
        _world.Quitting += () => _world.Preferences.SetInt("last", 1);
        _world.Quit();
        Assert.Equal(1, _world.Log.ErrorCount);
        Assert.Equal(1, new World(new() { Store = _world.Store }).Preferences.GetInt("last"));
    }

    [Theory]
    [InlineData("a/b (1)/c", "c")]
    [InlineData("a/missing/c", null)]
    [InlineData("A/b (1)", null)]
    public void Child_paths_are_exact_and_reach_inactive_objects(string path, string? found)
    {
        var top = new SceneObject(_world, "top");
        var a = new SceneObject(_world, "a", top) { Active = false };
        new SceneObject(_world, "c", new SceneObject(_world, "b (1)", a));
        Assert.Equal(found, top.Find(path)?.Name);
    }

    [Fact]
    public void An_object_that_leaves_while_it_wakes_leaves_no_sibling_asleep()
    {
        var top = new SceneObject(_world, "top", null, active: false);
        new SceneObject(_world, "leaver", top).Add<Leaver>();
        var next = new SceneObject(_world, "next", top);
        top.Active = true;
        Assert.Equal([next], top.Children);
        Assert.True(next.IsActiveInScene);
    }

    private sealed class Leaver : Component
    {
        protected override void OnCreate() => Object.KeepAcrossScenes();
    }

    private sealed class Failing : Component
    {
        protected override void OnFirstFrame() => throw new InvalidOperationException("planted");
    }
}
