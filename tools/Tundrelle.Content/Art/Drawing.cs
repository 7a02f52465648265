using System.Numerics;

namespace Tundrelle.Content.Art;

/// <summary>A rendered picture, with its transparent borders trimmed.</summary>
/// <param name="Size">Size of the whole picture in its own units.</param>
/// <param name="Pivot">The point it turns about, in its own units.</param>
/// <param name="Scale">Pixels per unit, horizontally and vertically.</param>
/// <param name="Left">Pixels cut off at the left.</param>
/// <param name="Top">Pixels cut off at the top.</param>
/// <param name="Pixels">Premultiplied RGBA.</param>
internal sealed record Drawing(Vector2 Size, Vector2 Pivot, Vector2 Scale, int Left, int Top, int Width, int Height, byte[] Pixels)
{
    public const int BytesPerPixel = 4;

    /// <summary>Where the kept part begins, in the picture's own units.</summary>
    public Vector2 Offset => new Vector2(Left, Top) / Scale;

    /// <summary>The size of the kept part in the picture's own units.</summary>
    public Vector2 DrawnSize => new Vector2(Width, Height) / Scale;
}
