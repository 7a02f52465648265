using System.Numerics;

namespace Tundrelle.Engine.Tests.Scenes;

public class PlaceTests
{
    private readonly World _world = new();

    [Fact]
    public void World_and_local_places_agree_through_turned_and_scaled_parents()
    {
        var parent = new SceneObject(_world, "parent") { LocalPosition = new(10, 0, 5), LocalAngle = 90, LocalScale = new(2, 2, 1) };
        var child = new SceneObject(_world, "child", parent) { LocalPosition = new(1, 0, -1) };
        Near(new Vector3(10, 2, 4), child.Position);
        child.Position = new Vector3(10, 4, 0);
        Near(new Vector3(2, 0, -5), child.LocalPosition);
        Assert.Equal(90, child.Angle, 3);
    }

    [Fact]
    public void Another_parent_keeps_the_world_place_or_the_local_values()
    {
        var parent = new SceneObject(_world, "parent") { LocalPosition = new(10, 0, 0), LocalScale = new(2, 2, 2) };
        var kept = new SceneObject(_world, "kept") { LocalPosition = new(4, 0, 0) };
        kept.SetParent(parent);
        Near(new Vector3(4, 0, 0), kept.Position);
        Near(new Vector3(-3, 0, 0), kept.LocalPosition);

        var local = new SceneObject(_world, "local") { LocalPosition = new(4, 0, 0) };
        local.SetParent(parent, keepWorld: false);
        Near(new Vector3(18, 0, 0), local.Position);
    }

    private static void Near(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");
}
