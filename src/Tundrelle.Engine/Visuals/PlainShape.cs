using System.Numerics;

namespace Tundrelle.Engine.Visuals;

/// <summary>Four corners in turn. Two of them may be the same.</summary>
public readonly record struct Quad(Vector2 A, Vector2 B, Vector2 C, Vector2 D);

/// <summary>An area of one colour, put together from quads in its object's own units. Its edges are not smoothed.</summary>
public sealed class PlainShape : Visual
{
    public IReadOnlyList<Quad> Quads { get; set; } = [];
}
