using SkiaSharp;

namespace Tundrelle.Content.HouseAds;

/// <summary>Where the parts of a poster stand, in its own units with y down. A figure is given by its foot and its height.</summary>
/// <param name="Scale">Pixels per unit.</param>
/// <param name="Logo">The box that the title fills.</param>
/// <param name="Horizon">Where the ground begins.</param>
internal sealed record PosterLayout(SKSize Size, float Scale, Figure Hero, Figure Landmark, SKRect Logo, float Horizon, Figure[] Props)
{
    /// <summary>In pixels. The game scales wider pictures down each time it loads them.</summary>
    private const float MostWidth = 640;

    /// <summary>The catalogue's large banner.</summary>
    public static PosterLayout Banner { get; } = new(new(576, 356), MostWidth / 576, new(142, 356, 290), new(436, 338, 215), new(244, 26, 556, 150), 282,
        [new(296, 322, 58), new(44, 96, 56)]);

    public static PosterLayout Card { get; } = new(new(562, 224), 1, new(100, 224, 216), new(478, 212, 176), new(186, 26, 424, 132), 172,
        [new(232, 208, 50), new(372, 200, 38)]);

    public static PosterLayout OtherCard { get; } = Card with { Hero = new(462, 224, 216), Landmark = new(86, 212, 176), Logo = new(136, 22, 366, 128) };

    /// <summary>The landscape banner.</summary>
    public static PosterLayout Strip { get; } = new(new(640, 100), MostWidth / 640, new(64, 106, 112), new(568, 100, 98), new(150, 20, 470, 72), 78,
        [new(134, 94, 36), new(496, 94, 40)]);

    /// <summary>The three shapes in OwnBanners, each with room for its play button.</summary>
    public static PosterLayout Square { get; } = new(new(240, 240), 2, new(62, 244, 150), new(180, 168, 92), new(14, 12, 226, 76), 152, []);

    public static PosterLayout Vertical { get; } = new(new(160, 480), 2, new(76, 484, 178), new(80, 322, 136), new(8, 20, 152, 110), 300, [new(138, 338, 34)]);

    public static PosterLayout Horizontal { get; } = Strip with
    {
        Size = new(600, 100),
        Scale = 2,
        Landmark = new(408, 100, 88),
        Logo = new(126, 22, 362, 72),
        Props = [new(130, 96, 28)],
    };

    /// <summary>The backdrop of a trailer, whose script moves the figures.</summary>
    public static PosterLayout Stage { get; } = new(new(640, 360), 1, new(320, 300, 290), default, default, 286, []);
}

internal readonly record struct Figure(float X, float Foot, float Height);
