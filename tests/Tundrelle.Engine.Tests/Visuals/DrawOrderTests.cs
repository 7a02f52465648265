using System.Numerics;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Tests.Visuals;

public class DrawOrderTests
{
    private readonly World _world = new();
    private readonly SceneObject _canvas;
    private readonly SceneObject _game;
    private readonly SceneObject _popup;

    public DrawOrderTests()
    {
        _canvas = new SceneObject(_world, "UICanvas");
        _canvas.Add<Canvas>();
        new SceneObject(_world, "MainMenu", _canvas) { Active = false };
        _game = new SceneObject(_world, "GamePlay", _canvas);
        _popup = new SceneObject(_world, "popup", _canvas) { LocalPosition = new Vector3(0, 0, 900) };
    }

    [Fact]
    public void The_first_difference_decides_from_own_order_to_place_in_the_tree()
    {
        Show("loading", _game, 0).SortingLayer = SortingLayer.Loading;
        Show("popup sprite", _popup, 5);
        var pool = new SceneObject(_world, "pool");
        Show("pooled effect", pool, 0, z: -0.01f);
        Show("flight", _game, 9);
        Show("hud", _game, 5, z: 50);
        Show("raised cell", _game, 8, z: -5);
        Show("cell, ordered up", _game, 8, order: 3, z: -9);
        Show("cell", _game, 8);
        Show("next cell", _game, 8);
        Show("background", _game, 13, z: -60);
        var own = new SceneObject(_world, "own", _game);
        own.Add<OwnOrder>().Order = 3;
        Show("own order", own, 13);
        Show("switched off", _game, 5).Enabled = false;

        var names = Names();

        Assert.Equal(["background", "cell", "next cell", "pooled effect", "raised cell", "cell, ordered up", "hud", "flight",
            "popup sprite", "own order", "loading"], names);
    }

    [Fact]
    public void Groups_and_masks_hold_for_what_is_below_them()
    {
        _game.Add<Rectangle>().Size = new Vector2(200, 200);
        _game.Add<Mask>();
        _game.Add<OpacityGroup>().Alpha = 0.5f;
        var inner = new SceneObject(_world, "inner", _game) { LocalPosition = new Vector3(100, 0, 0) };
        inner.Add<Rectangle>().Size = new Vector2(100, 400);
        inner.Add<Mask>();
        inner.Add<OpacityGroup>().Alpha = 0.5f;
        Show("dim", inner, 5);
        Show("free", _popup, 5);

        var items = _world.DrawOrder.Read();

        Assert.Equal((0.25f, 1f, -1), (items[0].Opacity, items[1].Opacity, items[1].Clip));
        float unit = _canvas.LocalScale.X;
        var clip = _world.DrawOrder.Clips[items[0].Clip];
        Assert.Equal(50 * unit, clip.Min.X, 3);
        Assert.Equal(100 * unit, clip.Max.X, 3);
        Assert.Equal(100 * unit, clip.Max.Y, 3);
    }

    [Fact]
    public void Reading_again_allocates_nothing()
    {
        for (int i = 0; i < 100; i++)
            Show($"{i}", _game, 8, z: i % 7);
        _world.DrawOrder.Read();
        long before = GC.GetAllocatedBytesForCurrentThread();
        _world.DrawOrder.Read();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private Sprite Show(string name, SceneObject parent, int layer, int order = 0, float z = 0)
    {
        var thing = new SceneObject(_world, name, parent) { Layer = layer, LocalPosition = new Vector3(0, 0, z) };
        var sprite = thing.Add<Sprite>();
        sprite.SortingOrder = order;
        return sprite;
    }

    private List<string> Names()
    {
        var names = new List<string>();
        foreach (var item in _world.DrawOrder.Read())
            names.Add(item.Visual.Object.Name);
        return names;
    }
}
