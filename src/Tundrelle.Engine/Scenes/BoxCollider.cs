using System.Numerics;

namespace Tundrelle.Engine.Scenes;

/// <summary>A box in the plane of the board that picking finds; without a size it is nowhere.</summary>
public sealed class BoxCollider : Component
{
    public Vector2 Size { get; set; }

    /// <summary>The middle of the box as seen from the object.</summary>
    public Vector2 Centre { get; set; }
}
