using System.Numerics;

namespace Tundrelle.Content.Art;

/// <summary>One drawn picture: what is left of it after its transparent borders were cut off.</summary>
/// <param name="Size">Size of the whole picture in its own units.</param>
/// <param name="Pivot">The point it turns about, in its own units.</param>
/// <param name="Left">Pixels cut off at the left.</param>
/// <param name="Top">Pixels cut off at the top.</param>
/// <param name="Pixels">Premultiplied RGBA.</param>
internal sealed record Drawing(Vector2 Size, Vector2 Pivot, int Left, int Top, int Width, int Height, byte[] Pixels)
{
    public const int BytesPerPixel = 4;

    public int RowBytes => Width * BytesPerPixel;

    public ReadOnlySpan<byte> Row(int y) => Pixels.AsSpan(y * RowBytes, RowBytes);
}
