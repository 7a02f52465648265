using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>
/// A built picture: where its pixels lie, and its measures. Clear borders are cut off when sheets are built, so only the
/// part at <see cref="Offset"/> is drawn, but size, pivot and margins are those of the whole picture. All measures but
/// the source area are in the picture's own units, from its upper left corner, y down.
/// </summary>
public sealed record Picture
{
    /// <summary>Set and name, such as "candies/Candy_1".</summary>
    public required string Id { get; init; }

    public required PicturePage Page { get; init; }

    /// <summary>The pixels to draw.</summary>
    public required PixelArea Source { get; init; }

    public required Vector2 Size { get; init; }

    /// <summary>Where the drawn part begins within the whole picture.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>The size of the drawn part.</summary>
    public required Vector2 DrawnSize { get; init; }

    /// <summary>The point that the picture is placed by and turns about; the centre unless the art says otherwise.</summary>
    public required Vector2 Pivot { get; init; }

    public Margins Margins { get; init; }

    public string Set => field ??= Id[..Id.LastIndexOf('/')];

    public string Name => field ??= Id[(Id.LastIndexOf('/') + 1)..];
}
