using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>One picture of a texture sheet, as data: runs without a window know its size too.</summary>
/// <param name="Set">The pictures that belong together ("candies"); a bare name is looked up there first.</param>
/// <param name="Name">The name within its set ("Candy_1").</param>
public sealed record Picture(string Set, string Name)
{
    /// <summary>The page file of the built sheet that holds the pixels.</summary>
    public required string Page { get; init; }

    /// <summary>Where on the page: left, top, width, height in pixels, without the transparent border that was cut away.</summary>
    public required (int Left, int Top, int Width, int Height) Source { get; init; }

    /// <summary>The whole picture in canvas units, border included.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Where the kept pixels lie in the whole picture, in canvas units from its upper left corner.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Canvas units for one pixel of the page.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>What keeps its size when the picture is stretched: left, top, right, bottom in canvas units.</summary>
    public Vector4 Margins { get; init; }

    /// <summary>The point that lies on the object's place, as parts of the size from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    public string Id => $"{Set}/{Name}";
}
