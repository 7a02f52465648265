using SkiaSharp;
using Tundrelle.Engine;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Converts the game's colours for text painting and for vertices.</summary>
internal static class Colors
{
    public static SKColor ToPaint(this Tint tint) => new(Part(tint.R), Part(tint.G), Part(tint.B), Part(tint.A));

    /// <summary>Premultiplied, as 0xAABBGGRR.</summary>
    public static uint ToPixel(this Tint tint)
    {
        float alpha = Math.Clamp(tint.A, 0, 1);
        return Part(tint.R * alpha) | (uint)Part(tint.G * alpha) << 8 | (uint)Part(tint.B * alpha) << 16 | (uint)Part(alpha) << 24;
    }

    /// <summary>The vertex colour for a visual; additive blending is expressed as alpha 0.</summary>
    public static uint PixelOf(this Visual visual, Tint tint) => visual.IsAdditive ? tint.ToPixel() & 0x00ffffff : tint.ToPixel();

    private static byte Part(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + .5f);
}
