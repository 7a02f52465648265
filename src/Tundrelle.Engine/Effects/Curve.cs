using System.Numerics;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Effects;

/// <summary>
/// A piecewise linear curve over a lifetime from 0 to 1: "0 0, 0.2 1, 1 0" rises fast and falls slowly. It is constant before
/// the first point and after the last.
/// </summary>
public sealed class Curve
{
    private readonly Vector2[] _points;

    private Curve(Vector2[] points) => _points = points;

    public static Curve One { get; } = new([Vector2.One]);

    /// <summary>1 for the first half, then falling to 0.</summary>
    public static Curve FadeOut { get; } = new([new(0.5f, 1), new(1, 0)]);

    public float At(float part)
    {
        var points = _points;
        int next = 0;
        while (next < points.Length && points[next].X <= part)
            next++;
        if (next == 0)
            return points[0].Y;
        if (next == points.Length)
            return points[^1].Y;
        var (from, to) = (points[next - 1], points[next]);
        return float.Lerp(from.Y, to.Y, (part - from.X) / (to.X - from.X));
    }

    public static Curve Parse(string text)
    {
        var points = text.Split(',').Select(Point).ToArray();
        for (int i = 1; i < points.Length; i++)
        {
            if (points[i].X < points[i - 1].X)
                throw new FormatException($"'{text}' goes back in time at {points[i].X}");
        }
        return new Curve(points);

        Vector2 Point(string pair) => ValueText.Numbers(pair) is [var at, var value]
            ? new Vector2(at, value)
            : throw new FormatException($"'{text}' should be pairs of time and value: 0 0, 0.2 1, 1 0");
    }

    public override string ToString() => string.Join(", ", _points.Select(p => $"{p.X} {p.Y}"));
}
