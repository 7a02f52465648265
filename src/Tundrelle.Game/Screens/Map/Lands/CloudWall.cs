using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The sky and clouds that close a page above its last lake. Its origin is the upper border of the last land.</summary>
public sealed class CloudWall : Component
{
    /// <summary>Paints it in the look of the last land.</summary>
    public void Show(LandLook look)
    {
        var wall = new Collage(World.Content.Pictures, look);
        wall.AddSky(-20, 400);
        wall.AddRow("far_hills", 30, 200);
        wall.AddRow("cloud_bank", 5, 0);
        (Get<PictureGroup>() ?? Object.Add<PictureGroup>()).Pictures = wall.ToArray();
    }
}
