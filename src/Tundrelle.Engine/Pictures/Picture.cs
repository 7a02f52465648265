using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>
/// One picture of a sheet, as data, so headless runs know its size too. Transparent borders are trimmed when sheets are
/// built; size, pivot and margins refer to the untrimmed picture.
/// </summary>
/// <param name="Set">The pictures that belong together ("candies"); a bare name is looked up there first.</param>
/// <param name="Name">The name within its set ("Candy_1").</param>
public sealed record Picture(string Set, string Name)
{
    public string Id { get; } = $"{Set}/{Name}";

    /// <summary>The part that is drawn.</summary>
    public required PicturePixels Pixels { get; init; }

    /// <summary>The whole picture in canvas units.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Where the drawn part lies in the whole picture, in canvas units from its upper left corner, y down.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>The drawn part in canvas units.</summary>
    public required Vector2 DrawnSize { get; init; }

    /// <summary>The nine-slice margins, in canvas units. A picture that has them is not trimmed.</summary>
    public Margins Margins { get; init; }

    /// <summary>The point placed at the object's position, as fractions of the size from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);
}
