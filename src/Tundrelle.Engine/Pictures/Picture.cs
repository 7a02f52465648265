using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>
/// One picture of a texture sheet, as data: runs without a window know its size too. Clear borders are cut off when sheets
/// are built, so only a part of it is drawn, but size, pivot and margins are those of the whole picture.
/// </summary>
/// <param name="Set">The pictures that belong together ("candies"); a bare name is looked up there first.</param>
/// <param name="Name">The name within its set ("Candy_1").</param>
public sealed record Picture(string Set, string Name)
{
    public string Id { get; } = $"{Set}/{Name}";

    public required PicturePage Page { get; init; }

    /// <summary>The pixels of the part that is drawn.</summary>
    public required PixelArea Source { get; init; }

    /// <summary>The whole picture in canvas units.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Where the drawn part lies in the whole picture, in canvas units from its upper left corner, y down.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>The drawn part in canvas units.</summary>
    public required Vector2 DrawnSize { get; init; }

    /// <summary>What keeps its size when the picture is stretched, in canvas units. Such a picture is drawn whole.</summary>
    public Margins Margins { get; init; }

    /// <summary>The point that lies on the object's place, as parts of the size from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);
}
