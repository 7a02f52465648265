using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands.Ornaments;
using Tundrelle.Game.Screens.Map.Lands.Scenery;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The objects of one block in the layers of the map. Each page shows another land on them.</summary>
public sealed class LandObjects
{
    private readonly SceneObject _sky;
    private readonly SceneObject _ground;
    private readonly SceneObject _crossings;
    private readonly SceneObject _props;
    private readonly SceneObject _ornaments;
    private (int Episode, LandLook Look, bool EndsPage) _shown;

    internal LandObjects(LandLayers layers, LandScenery scenery)
    {
        int block = scenery.Land.Block;
        (_sky, _ground, _crossings, _props, _ornaments)
            = (Add(layers.sky, block), Add(layers.ground, block), Add(layers.crossings, block), Add(layers.props, block), Add(layers.ornaments, block));
        // The props of a higher land are further away.
        _props.MoveToBack();
        All = [_sky, _ground, _crossings, _props, _ornaments];
        Show(scenery);
    }

    /// <summary>One in each layer.</summary>
    public IReadOnlyList<SceneObject> All { get; }

    /// <summary>Whether it shows an episode in that look. The scenery cannot tell: another world's map may have had it composed anew.</summary>
    internal bool Shows(int episode, LandLook look) => _shown == (episode, look, LandLooks.EndsPage(episode));

    internal void Show(LandScenery scenery)
    {
        var land = scenery.Land;
        _shown = (land.Episode, land.Look, LandLooks.EndsPage(land.Episode));
        foreach (var old in All.SelectMany(static layer => layer.Children).ToArray())
            old.DestroyNow();
        _sky.Get<PictureGroup>()!.Pictures = scenery.Sky.ToArray();
        _ground.Get<PictureGroup>()!.Pictures = scenery.Ground.ToArray();
        _crossings.Get<PictureGroup>()!.Pictures = scenery.Crossings.ToArray();
        if (land.Look.Heaven.Length > 0)
            Spawn(_sky, $"Looks/Sky/{land.Look.Heaven}", new Vector2(land.LandmarkPlace.X, land.Horizon), land.Light);
        Spawn(_sky, [.. scenery.SkyOrnaments, new Ornament("FarHills", new Vector2(0, land.Horizon))], land.Light);
        var flow = new FallFlow();
        Child(_crossings, "Falls").Add(flow);
        flow.Prepare([.. scenery.Falls], land.Light);
        Spawn(_crossings, scenery.Swimmers, land.Light);
        Spawn(_ornaments, land.Ornaments, land.Light);
        var props = Child(_props, "Props");
        props.Add(new PictureGroup { Pictures = scenery.Props.ToArray() });
        MovingProps.Release(props, land.Landmark);
        Child(_props, "Lights").Add(new PictureGroup { IsAdditive = true, Pictures = scenery.Props.Lights });
    }

    private static SceneObject Add(SceneObject layer, int block)
    {
        var thing = new SceneObject(layer.World, $"Land-{block + 1}", layer, active: false) { Layer = layer.Layer, LocalPosition = new Vector3(0, block * Land.Height, 0) };
        thing.Add<PictureGroup>();
        return thing;
    }

    private static SceneObject Child(SceneObject parent, string name) => new(parent.World, name, parent) { Layer = parent.Layer };

    private static void Spawn(SceneObject parent, IEnumerable<Ornament> all, Daylight light)
    {
        foreach (var ornament in all)
            Spawn(parent, $"Ornaments/{ornament.Template}", ornament.Place, light);
    }

    private static void Spawn(SceneObject parent, string template, Vector2 place, Daylight light)
    {
        var thing = parent.World.Spawn($"Parts/Map/{template}", parent);
        thing.SetLayerBelow(parent.Layer);
        thing.LocalPosition = new Vector3(place, 0);
        new LitPictures(thing).Light(picture => light.On(picture, place.Y));
    }
}
