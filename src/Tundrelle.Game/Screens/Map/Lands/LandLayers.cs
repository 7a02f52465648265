using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The layers of the map's scenery, back to front.</summary>
public sealed class LandLayers : Component
{
    public SceneObject sky { get; set; } = null!;

    public SceneObject ground { get; set; } = null!;

    public SceneObject crossings { get; set; } = null!;

    public SceneObject props { get; set; } = null!;

    public SceneObject ornaments { get; set; } = null!;

    /// <summary>Makes the objects of an episode's land, inactive. Lands must be built from the lowest up. A headless world has none.</summary>
    public LandObjects? Build(int episode) => World.IsHeadless ? null : new LandObjects(this, SceneryOf(episode));

    /// <summary>Dresses a land for the same block of another page.</summary>
    public void Show(int episode, LandObjects? land)
    {
        if (land?.Shows(episode, LandLooks.Of(World).ForEpisode(episode)) == false)
            land.Show(SceneryOf(episode));
    }

    internal LandObjects Build(LandScenery scenery) => new(this, scenery);

    private LandScenery SceneryOf(int episode) => LandAtlas.Of(World).SceneryOf(episode, LandLooks.Of(World), World.Content.Pictures);
}
