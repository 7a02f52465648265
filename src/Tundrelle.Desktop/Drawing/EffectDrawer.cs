using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Draws particles and trails.</summary>
internal sealed class EffectDrawer(QuadBatch batch, PictureTextures textures, PicturePages pages)
{
    private const int RibbonPixels = 32;
    private PagePlace _ribbon;

    public void Draw(ParticleEmitter emitter, Picture picture, in Matrix3x2 view, float alpha)
    {
        if (emitter.Particles.IsEmpty)
        {
            textures.Expect(picture);
            return;
        }
        if (textures.Find(picture) is not { } texture)
            return;
        float longer = Math.Max(picture.Size.X, picture.Size.Y) / view.M11;
        // The trimmed area's centre (from the picture's centre) and half size, in pixels, for a particle of size 1.
        var middle = (picture.Offset + (picture.DrawnSize - picture.Size) / 2) / longer;
        var half = picture.DrawnSize / 2 / longer;
        var origin = emitter.Origin;
        foreach (ref readonly var particle in emitter.Particles)
        {
            var (sin, cos) = MathF.SinCos(-particle.Angle * (MathF.PI / 180));
            var right = new Vector2(cos, sin) * particle.Size;
            var down = new Vector2(-sin, cos) * particle.Size;
            var centre = Vector2.Transform(origin + particle.Place, view) + right * middle.X + down * middle.Y;
            right *= half.X;
            down *= half.Y;
            batch.Draw(texture.Texture, centre - right - down, centre + right - down, centre + right + down, centre - right + down,
                texture.Part, emitter.PixelOf(Faded(particle.Color, alpha)));
        }
    }

    public void Draw(Trail trail, in Matrix3x2 view, float alpha)
    {
        var points = trail.Points;
        if (points.Length < 2)
            return;
        if (!_ribbon.IsValid)
            _ribbon = pages.Add(4, RibbonPixels, RibbonPicture());
        var texture = pages.Use(_ribbon);
        var part = _ribbon.Part with { Left = (_ribbon.Part.Left + _ribbon.Part.Right) / 2, Right = (_ribbon.Part.Left + _ribbon.Part.Right) / 2 };
        var (upper, lower) = Edges(points, 0, view);
        uint color = trail.PixelOf(Faded(points[0].Color, alpha));
        for (int i = 1; i < points.Length; i++)
        {
            var (nextUpper, nextLower) = Edges(points, i, view);
            uint nextColor = trail.PixelOf(Faded(points[i].Color, alpha));
            batch.Draw(texture, upper, nextUpper, nextLower, lower, part, color, nextColor);
            (upper, lower, color) = (nextUpper, nextLower, nextColor);
        }
    }

    /// <summary>The ribbon's two edges at a point, perpendicular to its direction.</summary>
    private static (Vector2 Upper, Vector2 Lower) Edges(ReadOnlySpan<TrailPoint> points, int at, in Matrix3x2 view)
    {
        var way = points[Math.Min(at + 1, points.Length - 1)].Place - points[Math.Max(at - 1, 0)].Place;
        float length = way.Length();
        var side = length > 0 ? new Vector2(-way.Y, way.X) * (points[at].Width / 2 / length) : Vector2.Zero;
        return (Vector2.Transform(points[at].Place + side, view), Vector2.Transform(points[at].Place - side, view));
    }

    private static Tint Faded(Tint tint, float alpha) => tint.WithAlpha(tint.A * alpha);

    /// <summary>White, soft towards both edges.</summary>
    private static byte[] RibbonPicture()
    {
        byte[] pixels = new byte[4 * 4 * RibbonPixels];
        for (int y = 0; y < RibbonPixels; y++)
        {
            float fromEdge = 1 - MathF.Abs(2 * (y + .5f) / RibbonPixels - 1);
            pixels.AsSpan(4 * 4 * y, 4 * 4).Fill((byte)(255 * MathF.Min(1, fromEdge * 2)));
        }
        return pixels;
    }
}
