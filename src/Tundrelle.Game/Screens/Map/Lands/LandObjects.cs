using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands.Ornaments;
using Tundrelle.Game.Screens.Map.Lands.Scenery;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The objects of one land in the layers of the map. Each page shows its own scenery on them.</summary>
public sealed class LandObjects
{
    private readonly LitPictures _ornaments;
    private readonly SceneObject _sky;
    private readonly PictureGroup _ground;
    private readonly PictureGroup _crossings;
    private readonly SceneObject _props;
    private readonly PictureGroup _lights;
    private SceneObject? _heaven;
    private SceneObject? _standing;
    private LandScenery? _shown;

    internal LandObjects(LandLayers layers, LandScenery scenery)
    {
        var land = scenery.Land;
        _sky = Add(layers.sky, land);
        Spawn(_sky, [.. scenery.SkyOrnaments, new Ornament("FarHills", new Vector2(0, land.Horizon))]);
        _ground = Add(layers.ground, land).Get<PictureGroup>()!;
        _crossings = Add(layers.crossings, land).Get<PictureGroup>()!;
        _crossings.Object.Add<FallFlow>().Prepare([.. scenery.Falls]);
        Spawn(_crossings.Object, scenery.Swimmers);
        _props = Add(layers.props, land);
        // The props of a higher land are further away.
        _props.MoveToBack();
        _lights = new SceneObject(_sky.World, "Lights", _props) { Layer = _props.Layer }.Add<PictureGroup>();
        _lights.IsAdditive = true;
        var ornaments = Add(layers.ornaments, land);
        Spawn(ornaments, land.Ornaments);
        All = [_sky, _ground.Object, _crossings.Object, _props, ornaments];
        _ornaments = new LitPictures([.. All]);
        Show(scenery);
    }

    /// <summary>One in each layer.</summary>
    public IReadOnlyList<SceneObject> All { get; }

    internal void Show(LandScenery scenery)
    {
        if (scenery == _shown)
            return;
        var (look, before) = (scenery.Land.Look, _shown?.Land.Look);
        _shown = scenery;
        _sky.Get<PictureGroup>()!.Pictures = scenery.Sky.ToArray();
        (_ground.Pictures, _crossings.Pictures) = (scenery.Ground.ToArray(), scenery.Crossings.ToArray());
        PlaceProps(scenery.Props.ToArray(), scenery.Land.Landmark);
        _lights.Pictures = scenery.Props.Lights;
        if (look == before)
            return;
        _ornaments.Light(look.LightOn);
        _crossings.Object.Get<FallFlow>()!.Light = look.Light;
        _heaven?.Destroy();
        _heaven = look.Heaven.Length == 0 ? null : Spawn(_sky, $"Looks/Sky/{look.Heaven}", new Vector2(scenery.Land.LandmarkPlace.X, scenery.Land.Horizon));
        _heaven?.MoveToBack();
    }

    /// <summary>Some of them move, and each page has other ones.</summary>
    private void PlaceProps(PlacedPicture[] pictures, string landmark)
    {
        _standing?.Destroy();
        _standing = new SceneObject(_props.World, "Props", _props) { Layer = _props.Layer };
        _standing.Add(new PictureGroup { Pictures = pictures });
        MovingProps.Release(_standing, landmark);
        _standing.MoveToBack();
    }

    private static SceneObject Add(SceneObject layer, Land land)
    {
        var thing = new SceneObject(layer.World, $"Land-{land.Number}", layer, active: false)
        {
            Layer = layer.Layer,
            LocalPosition = new Vector3(0, (land.Number - 1) * Land.Height, 0),
        };
        thing.Add<PictureGroup>();
        return thing;
    }

    private static void Spawn(SceneObject parent, IEnumerable<Ornament> all)
    {
        foreach (var ornament in all)
            Spawn(parent, $"Ornaments/{ornament.Template}", ornament.Place);
    }

    private static SceneObject Spawn(SceneObject parent, string template, Vector2 place)
    {
        var thing = parent.World.Spawn($"Parts/Map/{template}", parent);
        thing.SetLayerBelow(parent.Layer);
        thing.LocalPosition = new Vector3(place, 0);
        return thing;
    }
}
