using System.Numerics;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Draws pictures: stretched, nine-sliced, filled or tiled.</summary>
internal sealed class PictureDrawer(QuadBatch batch, PictureTextures textures)
{
    private static readonly Vector2[] s_corners = [new(1, 1), new(1, -1), new(-1, -1), new(-1, 1)];

    /// <summary>True for a picture that is out of view and need not be drawn. One within a screen's length is made ready for when it comes in.</summary>
    public bool Culls(in PictureShape shape, in Matrix3x2 place)
    {
        if (batch.IsSeen(place, shape.Min, shape.Size))
            return false;
        if (batch.IsNear(place, shape.Min, shape.Size))
            textures.Expect(shape.Picture);
        return true;
    }

    /// <summary>Draws a picture into its box, or the part of it that lies in a window given in the box's units.</summary>
    /// <param name="place">From the box's units to pixels.</param>
    public void Draw(in PictureShape shape, in Matrix3x2 place, uint color, PixelLook look = PixelLook.Plain, Box? window = null)
    {
        if (textures.Find(shape.Picture) is not { } texture)
            return;
        Span<float> columns = stackalloc float[4], rows = stackalloc float[4];
        columns = columns[..shape.CutColumns(columns)];
        rows = rows[..shape.CutRows(rows)];
        for (int row = 0; row + 1 < rows.Length; row++)
        {
            var (top, bottom) = shape.ShownRows(rows[row], rows[row + 1]);
            for (int column = 0; column + 1 < columns.Length; column++)
            {
                var target = new Box(shape.X(columns[column]), shape.Y(rows[row]), shape.X(columns[column + 1]), shape.Y(rows[row + 1]));
                var (left, right) = shape.ShownColumns(columns[column], columns[column + 1]);
                var part = texture.PartOf(shape.Picture, left, top, right, bottom);
                if (window is null || CutTo(window.Value, ref target, ref part))
                    batch.Draw(texture.Texture, place, target, part, color, look);
            }
        }
    }

    /// <summary>Draws a radial fill, clockwise from the top.</summary>
    public void DrawRound(in PictureShape shape, float fill, in Matrix3x2 place, uint color, PixelLook look = PixelLook.Plain)
    {
        if (textures.Find(shape.Picture) is not { } texture)
            return;
        var target = shape.Drawn;
        float end = fill * MathF.Tau;
        var from = new Vector2(0, 1);
        for (int i = 0; i <= s_corners.Length; i++)
        {
            float angle = i < s_corners.Length ? (2 * i + 1) * MathF.PI / 4 : MathF.Tau;
            bool last = angle >= end;
            var to = last ? OnEdge(end) : i < s_corners.Length ? s_corners[i] : new Vector2(0, 1);
            batch.DrawTriangle(texture.Texture,
                Vector2.Transform(Inside(target, Vector2.Zero), place), Vector2.Transform(Inside(target, from), place), Vector2.Transform(Inside(target, to), place),
                Inside(texture.Part, Vector2.Zero), Inside(texture.Part, from), Inside(texture.Part, to), color, look);
            if (last)
                return;
            from = to;
        }
    }

    /// <summary>Repeats a picture over a box, from the lower left corner.</summary>
    public void DrawTiled(in PictureShape shape, in Matrix3x2 place, uint color, PixelLook look = PixelLook.Plain)
    {
        var tile = shape.Picture.Size * shape.Unit;
        var max = shape.Min + shape.Size;
        var window = new Box(shape.Min.X, max.Y, max.X, shape.Min.Y);
        for (float y = shape.Min.Y; y < max.Y; y += tile.Y)
        {
            for (float x = shape.Min.X; x < max.X; x += tile.X)
                Draw(shape with { Min = new Vector2(x, y), Size = tile }, place, color, look, window);
        }
    }

    /// <summary>The visible part of a box with a linear fill.</summary>
    public static Box Filled(Vector2 min, Vector2 size, float fill, FillDirection direction)
    {
        var max = min + size;
        return direction switch
        {
            FillDirection.LeftToRight => new Box(min.X, max.Y, min.X + fill * size.X, min.Y),
            FillDirection.RightToLeft => new Box(max.X - fill * size.X, max.Y, max.X, min.Y),
            FillDirection.BottomToTop => new Box(min.X, min.Y + fill * size.Y, max.X, min.Y),
            _ => new Box(min.X, max.Y, max.X, max.Y - fill * size.Y),
        };
    }

    /// <summary>Cuts a piece, which may be mirrored, to a window; false when nothing is left.</summary>
    private static bool CutTo(Box window, ref Box target, ref Box part)
    {
        var (left, right, partLeft, partRight) = Cut(target.Left, target.Right, part.Left, part.Right, window.Left, window.Right);
        var (bottom, top, partBottom, partTop) = Cut(target.Bottom, target.Top, part.Bottom, part.Top, window.Bottom, window.Top);
        target = new Box(left, top, right, bottom);
        part = new Box(partLeft, partTop, partRight, partBottom);
        return left != right && bottom != top;
    }

    private static (float From, float To, float PartFrom, float PartTo) Cut(float from, float to, float partFrom, float partTo, float least, float most)
    {
        float start = Math.Clamp(from, least, most), end = Math.Clamp(to, least, most);
        float part = (partTo - partFrom) / (to - from);
        return (start, end, partFrom + (start - from) * part, partFrom + (end - from) * part);
    }

    /// <summary>The point of the square from -1 to 1 that lies in a direction from its centre, counted clockwise from the top.</summary>
    private static Vector2 OnEdge(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(sin, cos) / Math.Max(Math.Abs(sin), Math.Abs(cos));
    }

    private static Vector2 Inside(Box box, Vector2 point) => new(
        box.Left + (point.X + 1) / 2 * (box.Right - box.Left),
        box.Bottom + (point.Y + 1) / 2 * (box.Top - box.Bottom));
}
