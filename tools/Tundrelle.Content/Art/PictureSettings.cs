using System.Numerics;

namespace Tundrelle.Content.Art;

/// <summary>A picture's settings from sheet.txt.</summary>
/// <param name="Scale">Pixels per unit.</param>
/// <param name="Margins">Left, top, right and bottom edges, which keep their size when the picture is stretched.</param>
/// <param name="Pivot">The point it turns about, if it is not the one that the file names or the centre.</param>
internal readonly record struct PictureSettings(float Scale, Vector4 Margins, Vector2? Pivot)
{
    public static PictureSettings Plain { get; } = new(1, Vector4.Zero, null);
}
