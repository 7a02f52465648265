using System.Numerics;

namespace Tundrelle.Engine.Visuals;

/// <summary>
/// A line with round ends that curves smoothly through points, in its object's own units. Lay a narrower one over a wider
/// one for a rim.
/// </summary>
public sealed class SmoothLine : Visual
{
    private const float HandleShare = 0.38f;

    public Vector2[] Points { get; set; } = [];

    public float Width { get; set; } = 20;

    /// <summary>The straight pieces drawn between two points; 1 for points that lie close enough.</summary>
    public int PiecesPerSpan { get; set; } = 24;

    /// <summary>The last point repeats the first, so there are no ends to round off.</summary>
    public bool IsClosed { get; set; }

    /// <summary>Fades from the middle to the sides, as a glow does.</summary>
    public bool IsSoft { get; set; }

    /// <summary>Where the drawn part begins, as an index into <see cref="Points"/>: 1.5 is midway between the second and third.</summary>
    public float From { get; set; }

    /// <summary>Where the drawn part ends; by default at the last point.</summary>
    public float To { get; set; } = float.MaxValue;

    /// <summary>The place on the curve at a fractional index into <see cref="Points"/>.</summary>
    public Vector2 PlaceAt(float index) => At(index).Place;

    /// <summary>The place on the curve at a fractional index, and the curve's direction there as a unit vector.</summary>
    public (Vector2 Place, Vector2 Direction) At(float index)
    {
        if (Points.Length < 2)
            return (Points.FirstOrDefault(), Vector2.UnitX);
        int span = (int)Math.Clamp(index, 0, Points.Length - 2);
        float t = Math.Clamp(index - span, 0, 1);
        var (start, end) = (Points[span], Points[span + 1]);
        // A cubic Bézier curve. Its handles scale with the span, so a short span beside a long one does not loop.
        float handle = Vector2.Distance(start, end) * HandleShare;
        var (first, second) = (start + DirectionAt(span) * handle, end - DirectionAt(span + 1) * handle);
        var middle = Vector2.Lerp(first, second, t);
        var before = Vector2.Lerp(Vector2.Lerp(start, first, t), middle, t);
        var after = Vector2.Lerp(middle, Vector2.Lerp(second, end, t), t);
        return (Vector2.Lerp(before, after, t), before == after ? Vector2.UnitX : Unit(after - before));
    }

    /// <summary>Halfway between the directions in which the line arrives at a point and leaves it.</summary>
    private Vector2 DirectionAt(int point)
        => Unit(Unit(Points[point] - Points[Math.Max(point - 1, 0)]) + Unit(Points[Math.Min(point + 1, Points.Length - 1)] - Points[point]));

    private static Vector2 Unit(Vector2 way) => way.Length() is > 0 and var length ? way / length : Vector2.Zero;
}
