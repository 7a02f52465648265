using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands.Ornaments;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The layers of the map's scenery, back to front. Each land has one object in each; a headless world has none.</summary>
public sealed class LandLayers : Component
{
    public SceneObject sky { get; set; } = null!;

    public SceneObject ground { get; set; } = null!;

    public SceneObject crossings { get; set; } = null!;

    public SceneObject props { get; set; } = null!;

    public SceneObject ornaments { get; set; } = null!;

    /// <summary>Makes the objects of a land, inactive. Lands must be built from the lowest up.</summary>
    public IReadOnlyList<SceneObject> Build(LandAtlas atlas, Land land) => World.IsHeadless ? [] : Build(atlas.SceneryOf(land, World.Content.Pictures));

    internal IReadOnlyList<SceneObject> Build(LandScenery scenery)
    {
        var land = scenery.Land;
        var ownSky = Add(sky, land, scenery.Sky.ToArray());
        Spawn(ownSky, [.. scenery.SkyOrnaments, new Ornament("FarHills", new Vector2(0, land.Horizon))]);
        var ownCrossings = Add(crossings, land, scenery.Crossings.ToArray());
        ownCrossings.Add<FallFlow>().Prepare([.. scenery.Falls]);
        Spawn(ownCrossings, scenery.Swimmers);
        var ownProps = Add(props, land, scenery.Props.ToArray());
        // The props of a higher land are further away.
        ownProps.MoveToBack();
        var ownOrnaments = Add(ornaments, land, []);
        Spawn(ownOrnaments, land.Ornaments);
        return [ownSky, Add(ground, land, scenery.Ground.ToArray()), ownCrossings, ownProps, ownOrnaments];
    }

    private SceneObject Add(SceneObject layer, Land land, PlacedPicture[] pictures)
    {
        var thing = new SceneObject(World, $"Land-{land.Number}", layer, active: false)
        {
            Layer = layer.Layer,
            LocalPosition = new Vector3(0, (land.Number - 1) * Land.Height, 0),
        };
        thing.Add(new PictureGroup { Pictures = pictures });
        return thing;
    }

    private void Spawn(SceneObject parent, IEnumerable<Ornament> all)
    {
        foreach (var ornament in all)
        {
            var thing = World.Spawn($"Parts/Map/Ornaments/{ornament.Template}", parent);
            thing.SetLayerBelow(parent.Layer);
            thing.LocalPosition = new Vector3(ornament.Place, 0);
        }
    }
}
