using System.Numerics;

namespace Tundrelle.Engine.Scenes;

/// <summary>A box in the plane of the board that <see cref="Picker"/> finds.</summary>
public sealed class BoxCollider : Component
{
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The centre of the box in the object's space.</summary>
    public Vector2 Centre { get; set; }

    public bool Contains(Vector2 point)
    {
        var way = Vector2.Abs(point - Centre);
        return way.X <= Size.X / 2 && way.Y <= Size.Y / 2;
    }
}
