using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>A prop's picture at the size at which it will stand.</summary>
/// <param name="Name">Its name in the land's lists, without the colour.</param>
internal readonly record struct Prop(string Name, Picture Picture, float Scale)
{
    /// <summary>Half its width and its height above the foot, without the margins and the shadow of its picture.</summary>
    public Vector2 Body => Picture.Size * new Vector2(0.29f, 0.88f * (1 - Picture.Pivot.Y)) * Scale;
}

/// <summary>Draws props from a land's lists, in varying colours and sizes.</summary>
internal sealed class PropKit(Land land, PictureIndex pictures, Chance chance)
{
    private static readonly string[] s_colours = ["rose", "mint", "lilac", "sky", "peach", "cream"];

    private readonly Dictionary<(string Name, string Ground), Picture[]> _variants = [];

    public Prop Tall(string ground) => Draw(land.TallProps, ground);

    public Prop Round(string ground) => Draw(land.RoundProps, ground);

    public Prop Small(string ground) => Draw(land.SmallProps, ground, size: 0.88f);

    private Prop Draw(string[] names, string ground, float size = 1)
    {
        string name = chance.Pick(names);
        float scale = size * chance.Range(0.78f, 1.08f);
        if (!_variants.TryGetValue((name, ground), out var variants))
        {
            variants = Variants(name, land.Look.Plants.Length > 0 ? land.Look.Plants : s_colours, ground);
            variants = variants.Length > 0 ? variants : Variants(name, s_colours, ground);
            _variants[(name, ground)] = variants = variants.Length > 0 ? variants : [Collage.Find(pictures, name)];
        }
        return new Prop(name, chance.Pick(variants), scale);
    }

    private Picture[] Variants(string name, string[] colours, string ground)
        => [.. colours.Where(colour => colour != ground).Select(colour => pictures.Find($"lands/{name}_{colour}")).OfType<Picture>()];
}
