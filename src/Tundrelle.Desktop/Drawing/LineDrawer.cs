using System.Numerics;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Draws smooth lines from the picture of an antialiased disc: its middle column is stretched along the curve, and its
/// halves are the round ends.
/// </summary>
internal sealed class LineDrawer(QuadBatch batch, PicturePages pages)
{
    /// <summary>Transparent pixels around the disc.</summary>
    private const int Border = 2;

    private const int LargestDisc = 256;

    private readonly Dictionary<(int Diameter, bool IsSoft), PagePlace> _discs = [];

    /// <param name="place">From the line's units to pixels.</param>
    public void Draw(SmoothLine line, in Matrix3x2 place, uint color)
    {
        float from = Math.Max(line.From, 0), to = Math.Min(line.To, line.Points.Length - 1);
        float pixels = line.Width * MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        if (to <= from || pixels <= 0)
            return;
        // Discs come in steps of √2, so that a line that grows does not paint a new one in each frame.
        int diameter = Math.Clamp((int)MathF.Pow(2, MathF.Round(2 * MathF.Log2(pixels)) / 2), 2, LargestDisc);
        var disc = _discs.GetValueOrDefault((diameter, line.IsSoft));
        if (!disc.IsValid)
            _discs[(diameter, line.IsSoft)] = disc = Paint(diameter, line.IsSoft);
        var texture = pages.Use(disc);
        float reach = line.Width / 2 * (diameter + 2 * Border - 1) / diameter;
        float middle = (disc.Part.Left + disc.Part.Right) / 2;

        var edge = EdgeAt(line, from, reach, place);
        if (!line.IsClosed)
            batch.Draw(texture, edge.Left - edge.Ahead, edge.Left, edge.Right, edge.Right - edge.Ahead, disc.Part with { Right = middle }, color);
        int pieces = (int)MathF.Ceiling((to - from) * line.PiecesPerSpan);
        for (int i = 1; i <= pieces; i++)
        {
            var next = EdgeAt(line, float.Lerp(from, to, (float)i / pieces), reach, place);
            batch.Draw(texture, edge.Left, next.Left, next.Right, edge.Right, disc.Part with { Left = middle, Right = middle }, color);
            edge = next;
        }
        if (!line.IsClosed)
            batch.Draw(texture, edge.Left, edge.Left + edge.Ahead, edge.Right + edge.Ahead, edge.Right, disc.Part with { Left = middle }, color);
    }

    /// <summary>The line's two sides at an index, and half its width along its direction; in pixels.</summary>
    private static (Vector2 Left, Vector2 Right, Vector2 Ahead) EdgeAt(SmoothLine line, float index, float reach, in Matrix3x2 place)
    {
        var (centre, direction) = line.At(index);
        var side = new Vector2(-direction.Y, direction.X) * reach;
        return (Vector2.Transform(centre + side, place), Vector2.Transform(centre - side, place), Vector2.TransformNormal(direction * reach, place));
    }

    /// <summary>The part ends at the centres of the outermost pixels, so that filtering reads no neighbour on the page.</summary>
    private PagePlace Paint(int diameter, bool isSoft)
    {
        int side = diameter + 2 * Border;
        byte[] pixels = new byte[side * side * 4];
        for (int i = 0; i < side * side; i++)
        {
            float distance = (new Vector2(i % side, i / side) - new Vector2((side - 1) / 2f)).Length();
            float cover = isSoft ? SmoothStep(1 - 2 * distance / diameter) : Math.Clamp(diameter / 2f + .5f - distance, 0, 1);
            pixels.AsSpan(4 * i, 4).Fill((byte)(255 * cover));
        }
        var disc = pages.Add(side, side, pixels);
        var part = disc.Part;
        float x = part.Width / side / 2, y = part.Height / side / 2;
        return disc with { Part = new Box(part.Left + x, part.Top + y, part.Right - x, part.Bottom - y) };
    }

    private static float SmoothStep(float share) => share <= 0 ? 0 : share * share * (3 - 2 * share);
}
