using System.Numerics;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Tests.Templates;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Tests.Effects;

public class ObjectPoolTests : IDisposable
{
    private readonly TemplateFixture _templates = new();
    private readonly ObjectPool _pool;

    public ObjectPoolTests()
    {
        _templates.Write("Sparks/star", """
            <sprite tag="star" layer="8" scale="0.5" color="#FF0000" angle="10">
              <node name="tail" at="1 0" />
            </sprite>
            """);
        _pool = new ObjectPool("Sparks", new SceneObject(_templates.World, "pool"));
    }

    public void Dispose() => _templates.Dispose();

    [Fact]
    public void What_comes_back_changed_goes_out_as_its_template_made_it()
    {
        var world = _templates.World;
        var star = _pool.Spawn("star", new SceneObject(world, "sky"), new Vector3(3, 4, -1))!;
        Assert.Equal((new Vector3(3, 4, -1), "sky"), (star.Position, star.Parent!.Name));

        star.Name = "Candy_3";
        star.Tag = "5";
        star.SetLayerBelow(5);
        star.ScaleTo(7, 10);
        (star.Get<Sprite>()!.Color, star.Get<Sprite>()!.SortingOrder) = (Tint.Clear, 7);
        star.Children[0].Active = false;
        star.Children[0].LocalPosition = default;
        _pool.Despawn(star);
        Assert.Equal((false, _pool.Root), (star.Active, star.Parent));

        Assert.Same(star, _pool.Spawn("star"));
        world.Run(0.5);
        Assert.Equal(("star", "star", 8), (star.Name, star.Tag, star.Layer));
        Assert.Equal((Vector3.Zero, new Vector3(0.5f), 10f), (star.Position, star.LocalScale, star.LocalAngle));
        Assert.Equal((Tint.Parse("#FF0000"), 0), (star.Get<Sprite>()!.Color, star.Get<Sprite>()!.SortingOrder));
        Assert.Equal((true, Vector3.UnitX), (star.Children[0].Active, star.Children[0].LocalPosition));
        Assert.NotSame(star, _pool.Spawn("star"));
    }

    [Fact]
    public void A_late_return_counts_only_for_the_use_that_it_was_meant_for()
    {
        var star = _pool.Spawn("star")!;
        _pool.Despawn(star, 1);
        _templates.World.Run(0.5);
        Assert.True(star.Active);
        _pool.Despawn(star);
        _pool.Despawn(star);
        Assert.Same(star, _pool.Spawn("star"));
        _templates.World.Run(1);
        Assert.True(star.Active);
        Assert.Equal(2, star.Get<PooledObject>()!.Use);
    }

    [Fact]
    public void Unknown_templates_give_nothing_and_copies_are_destroyed()
    {
        _templates.World.Log.Sink = _ => { };
        Assert.Null(_pool.Spawn("comet"));
        var copy = _pool.Spawn("star")!.Clone();
        _pool.Despawn(copy);
        _templates.World.Step();
        Assert.True(copy.IsDestroyed);
    }
}
