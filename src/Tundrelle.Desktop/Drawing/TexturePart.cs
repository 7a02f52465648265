using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>A texture and the part of it that holds a picture, from 0 to 1.</summary>
internal sealed record TexturePart(Texture2D Texture, Box Part)
{
    /// <summary>The texture's part for a piece of the picture, given in the units of <see cref="Picture.Size"/>.</summary>
    public Box PartOf(Picture picture, float left, float top, float right, float bottom)
    {
        float across = Part.Width / picture.DrawnSize.X, down = Part.Height / picture.DrawnSize.Y;
        return new Box(
            Part.Left + (left - picture.Offset.X) * across, Part.Top + (top - picture.Offset.Y) * down,
            Part.Left + (right - picture.Offset.X) * across, Part.Top + (bottom - picture.Offset.Y) * down);
    }
}
