using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The sky and clouds that close a page above the sea behind its last land. Its origin is the upper border of that land.</summary>
public sealed class CloudWall : Component
{
    private (LandLook, LandLook) _shown;

    /// <summary>The nearest clouds lie in the light of the last land, and those behind them pass into that of the next page, whose sky shows over them.</summary>
    /// <param name="episode">That of the last land.</param>
    public void Show(int episode)
    {
        var looks = LandLooks.Of(World);
        var (look, beyond) = (looks.ForEpisode(episode), looks.BeyondPage(episode));
        if (World.IsHeadless || _shown == (look, beyond))
            return;
        _shown = (look, beyond);
        var pictures = World.Content.Pictures;
        var far = new Collage(pictures, beyond);
        far.AddSky(-20, 400);
        far.AddRow("far_hills", 50, 200);
        far.AddRow("cloud_bank", 61, 320);
        var middle = new Collage(pictures, look with { Air = Tint.Mix(look.Air, beyond.Air, 0.5f) });
        middle.AddRow("cloud_bank", 33, 150);
        var near = new Collage(pictures, look);
        near.AddRow("cloud_bank", 5, 0);
        (Get<PictureGroup>() ?? Object.Add<PictureGroup>()).Pictures = [.. far.ToArray(), .. middle.ToArray(), .. near.ToArray()];
    }
}
