using System.Numerics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Fits a picture into a box by nine-slicing. Picture coordinates are canvas units from its upper left corner; the box has y
/// up.
/// </summary>
/// <param name="Unit">One canvas unit in the units of the box.</param>
internal readonly record struct PictureShape(Picture Picture, Vector2 Min, Vector2 Size, float Unit, bool FlipX, bool FlipY)
{
    /// <summary>Where the trimmed picture lies in the box.</summary>
    public Box Drawn => new(
        X(Picture.Offset.X), Y(Picture.Offset.Y), X(Picture.Offset.X + Picture.DrawnSize.X), Y(Picture.Offset.Y + Picture.DrawnSize.Y));

    private bool IsStretched => Vector2.DistanceSquared(Size, Picture.Size * Unit) > 1e-6f * Size.LengthSquared();

    /// <summary>The x coordinates of the slices: the trimmed edges and the margins between them.</summary>
    public int CutColumns(Span<float> cuts) =>
        Cut(cuts, Picture.Offset.X, Picture.DrawnSize.X, Picture.Margins.Left, Picture.Size.X - Picture.Margins.Right);

    public int CutRows(Span<float> cuts) =>
        Cut(cuts, Picture.Offset.Y, Picture.DrawnSize.Y, Picture.Margins.Top, Picture.Size.Y - Picture.Margins.Bottom);

    public float X(float across)
    {
        float place = Place(across, Picture.Size.X, Size.X, Picture.Margins.Left, Picture.Margins.Right);
        return FlipX ? Min.X + Size.X - place : Min.X + place;
    }

    public float Y(float down)
    {
        float place = Place(down, Picture.Size.Y, Size.Y, Picture.Margins.Top, Picture.Margins.Bottom);
        return FlipY ? Min.Y + place : Min.Y + Size.Y - place;
    }

    /// <summary>The source range shown between two columns' edges.</summary>
    public (float Left, float Right) ShownColumns(float left, float right)
        => Crop(left, right, Picture.Size.X, Picture.Margins.Left, Picture.Margins.Right, Math.Abs(X(right) - X(left)));

    /// <inheritdoc cref="ShownColumns"/>
    public (float Top, float Bottom) ShownRows(float top, float bottom)
        => Crop(top, bottom, Picture.Size.Y, Picture.Margins.Top, Picture.Margins.Bottom, Math.Abs(Y(bottom) - Y(top)));

    /// <summary>Squeezing the middle slice would blur the outlines that cross it, so a narrow one is cropped to its centre instead.</summary>
    private (float From, float To) Crop(float from, float to, float whole, float first, float last, float room)
    {
        bool isMiddle = first > 0 && last > 0 && from >= first && to <= whole - last;
        float hidden = isMiddle ? Math.Max(0, to - from - room / Unit) : 0;
        return (from + hidden / 2, to - hidden / 2);
    }

    private int Cut(Span<float> cuts, float start, float length, float first, float last)
    {
        int count = 0;
        cuts[count++] = start;
        if (IsStretched && first > start && first < start + length)
            cuts[count++] = first;
        if (IsStretched && last > first && last < start + length)
            cuts[count++] = last;
        cuts[count++] = start + length;
        return count;
    }

    /// <summary>Margins that do not fit into the box shrink together.</summary>
    private float Place(float at, float whole, float size, float first, float last)
    {
        float margins = (first + last) * Unit;
        float shrink = margins > size ? size / margins : 1;
        float start = first * Unit * shrink, end = last * Unit * shrink;
        if (at <= first)
            return first > 0 ? at / first * start : at / whole * size;
        if (at >= whole - last)
            return last > 0 ? size - (whole - at) / last * end : at / whole * size;
        return start + (at - first) / (whole - first - last) * (size - start - end);
    }
}
