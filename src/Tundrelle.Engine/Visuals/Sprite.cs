using System.Numerics;

namespace Tundrelle.Engine.Visuals;

/// <summary>A picture in the scene, drawn about its object's place.</summary>
public sealed class Sprite : PictureVisual
{
    /// <summary>One unit of the scene shows so many canvas units of a picture.</summary>
    public const float UnitsPerScene = 100;

    /// <summary>The size in scene units when the picture is stretched over its margins; null shows it as large as it is.</summary>
    public Vector2? Size { get; set; }

    /// <summary>Where the picture shows, seen from the object's place: for movements that mean nothing.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>How the picture is squashed or swollen about its pivot, for the same purpose.</summary>
    public Vector2 Stretch { get; set; } = Vector2.One;

    /// <summary>How many degrees the picture leans to the left.</summary>
    public float Tilt { get; set; }

    /// <summary>The size that shows, in scene units before the object's own scale.</summary>
    public Vector2 ShownSize => (Size ?? (Picture?.Size ?? Vector2.Zero) / UnitsPerScene) * Stretch;
}
