using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>The placeholder for a missing picture: a magenta and yellow checkerboard.</summary>
internal static class MissingPicture
{
    private const int Side = 64;
    private const int Square = 16;
    private const uint Magenta = 0xFFFF00FF;
    private const uint Yellow = 0xFF00FFFF;

    public static Picture Picture { get; } = new("missing", "missing")
    {
        Pixels = new PicturePixels(Side, Side),
        Size = new Vector2(Side),
        DrawnSize = new Vector2(Side),
    };

    public static uint[] Pixels()
    {
        uint[] pixels = new uint[Side * Side];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = (i % Side / Square + i / Side / Square) % 2 == 0 ? Magenta : Yellow;
        return pixels;
    }
}
