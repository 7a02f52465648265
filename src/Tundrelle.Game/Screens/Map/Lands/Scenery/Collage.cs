using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>Collects the pictures of one layer of scenery, back to front. A name without a set is one of the set "lands".</summary>
internal sealed class Collage(PictureIndex pictures, Daylight light)
{
    private readonly List<PlacedPicture> _placed = [];

    /// <summary>For pictures that all stand in the same light.</summary>
    public Collage(PictureIndex pictures, LandLook look)
        : this(pictures, new Daylight(look))
    {
    }

    public static Picture Find(PictureIndex pictures, string name)
        => pictures.Find(name.Contains('/') ? name : $"lands/{name}") ?? throw new KeyNotFoundException($"There is no picture '{name}'.");

    public PlacedPicture[] ToArray() => [.. _placed];

    public void Add(string name, Vector2 place, float scale = 1, bool mirrored = false)
        => Add(name, place, new Vector2(mirrored ? -scale : scale, scale));

    public void Add(string name, Vector2 place, Vector2 scale) => Add(name, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place));

    public void Add(string name, Matrix3x2 place)
    {
        var picture = Find(pictures, name);
        _placed.Add(new PlacedPicture(picture, place, light.On(picture, place.M32)));
    }

    /// <summary>Adds the light that a prop sheds, if its lamps are lit, to be drawn over all props.</summary>
    /// <param name="prop">Its name without the colour.</param>
    public void AddLamp(string prop, Vector2 foot, float scale)
    {
        var lit = light.LampsAt(foot.Y);
        if (lit.A == 0 || !light.Look.ShiningProps.TryGetValue(prop, out var lamp))
            return;
        var glow = Find(pictures, "effects/glow");
        var place = Matrix3x2.CreateScale(scale * lamp.Size / glow.Size.X) * Matrix3x2.CreateTranslation(foot + lamp.Place * scale);
        _placed.Add(new PlacedPicture(glow, place, lit));
    }

    /// <summary>Repeats a picture whose pivot is on its left edge over the whole width of the scenery.</summary>
    /// <param name="shift">Moves the row to the left, so that rows do not repeat each other.</param>
    public void AddRow(string name, float height, float shift, float stretchY = 1)
    {
        float step = Find(pictures, name).Size.X;
        for (float x = -Land.HalfWidth - shift; x < Land.HalfWidth; x += step)
            Add(name, new Vector2(x, height), new Vector2(1, stretchY));
    }

    /// <summary>Covers a band of heights with an opaque tile whose pivot is its lower left corner.</summary>
    public void AddBand(string name, float bottom, float top, float shift)
        => AddRow(name, bottom, shift, (top - bottom) / Find(pictures, name).Size.Y);

    /// <summary>Stretches the sky's gradient over a band of heights, and that of the look into which it passes. They are drawn in their own light.</summary>
    public void AddSky(float bottom, float top)
    {
        var (other, share) = light.At((bottom + top) / 2);
        Stretch(light.Look.Sky, 1);
        if (other.Sky != light.Look.Sky)
            Stretch(other.Sky, share);

        void Stretch(string name, float alpha)
        {
            var sky = Find(pictures, name);
            var place = Matrix3x2.CreateScale(new Vector2(2 * Land.HalfWidth, top - bottom) / sky.Size) * Matrix3x2.CreateTranslation(0, bottom);
            _placed.Add(new PlacedPicture(sky, place, Tint.White.WithAlpha(alpha)));
        }
    }

    /// <summary>Adds a round cake; its place is the front of its top.</summary>
    public void AddCake(string cliff, string pastel, Vector2 place, float scale = 1)
    {
        Add($"cake_{cliff}", place, scale);
        Add($"cake_top_{pastel}", place, scale);
    }
}
