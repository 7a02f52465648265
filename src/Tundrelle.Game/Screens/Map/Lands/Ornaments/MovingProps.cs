using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Finds the props of a land that move.</summary>
internal static class MovingProps
{
    /// <summary>A prop drawn smaller than this stands still.</summary>
    private const float SmallestScale = 0.5f;

    /// <summary>
    /// Splits the land's group of pictures where a prop has clips, and puts the moving prop there. Clips with the name of the
    /// picture take its place; those without its colour ("lands/kiln") are drawn over it.
    /// </summary>
    /// <param name="landmark">The name of the one prop that is unique.</param>
    public static void Release(SceneObject land, string landmark)
    {
        var library = land.World.Content.Clips;
        var group = land.Get<PictureGroup>()!;
        var all = group.Pictures;
        int first = 0;
        for (int i = 0; i < all.Length; i++)
        {
            string name = all[i].Picture.Id;
            var own = library.Find(name);
            if (all[i].Place.M11 < SmallestScale || (own ?? library.Find(name[..name.LastIndexOfAny(['_', '/'])])) is not { } clips)
                continue;
            group.Pictures = all[first..(own is null ? i + 1 : i)];
            var prop = land.World.Spawn("Parts/Map/MovingProp", land);
            prop.SetLayerBelow(land.Layer);
            prop.Get<MovingProp>()!.Show(clips, all[i], isOneOfMany: name != landmark);
            group = new PictureGroup { Color = group.Color };
            new SceneObject(land.World, "props", land) { Layer = land.Layer }.Add(group);
            first = i + 1;
        }
        group.Pictures = all[first..];
    }
}
