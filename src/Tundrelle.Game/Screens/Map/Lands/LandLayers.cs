namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The layers of the map's scenery. Each land has one object in each.</summary>
public sealed class LandLayers : Component
{
    public IReadOnlyList<SceneObject> Build(LandAtlas atlas, Land land) => [new SceneObject(World, $"{land.Number}", Object)];
}
