using System.Numerics;

namespace Tundrelle.Engine.Visuals;

/// <summary>A picture in the scene, with its pivot at its object's position.</summary>
public sealed class Sprite : PictureVisual
{
    /// <summary>Canvas units of a picture per scene unit.</summary>
    public const float UnitsPerScene = 100;

    /// <summary>The nine-sliced size in scene units; null uses the picture's own size.</summary>
    public Vector2? Size { get; set; }

    /// <summary>A purely visual offset from the object's position.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>A purely visual scale about the pivot, for squash and stretch.</summary>
    public Vector2 Stretch { get; set; } = Vector2.One;

    /// <summary>A purely visual rotation in degrees, counter-clockwise.</summary>
    public float Tilt { get; set; }

    /// <summary>What lies below this height is cut off. Heights count from the object's position, in its own units.</summary>
    public float Floor { get; set; } = float.NegativeInfinity;

    /// <summary>What lies above this height is cut off.</summary>
    public float Ceiling { get; set; } = float.PositiveInfinity;

    /// <summary>The size that shows, in scene units before the object's own scale.</summary>
    public Vector2 ShownSize => (Size ?? (Picture?.Size ?? Vector2.Zero) / UnitsPerScene) * Stretch;
}
