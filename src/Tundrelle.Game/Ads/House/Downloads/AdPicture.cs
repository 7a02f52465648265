using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Ads.House.Downloads;

/// <summary>Makes drawable pictures from downloaded files.</summary>
public static class AdPicture
{
    private const int LongestSide = 2048;

    /// <summary>The widest that any is shown, in canvas units. A screen shows dozens of them at once, each as a texture of its own.</summary>
    private const int DecodedSide = 640;

    /// <summary>Whether it is a complete PNG or JPEG file of an acceptable size.</summary>
    public static bool IsUsable(byte[] file) => Read(file, "") is not null;

    /// <returns>The picture under that name; null if the file is not usable.</returns>
    public static Picture? Read(byte[] file, string name)
        => EncodedPicture.Read(file, DecodedSide) is { Size: { X: <= LongestSide, Y: <= LongestSide } } picture && HasEndMark(file) ? picture with { Name = name } : null;

    private static bool HasEndMark(ReadOnlySpan<byte> file) => file.LastIndexOf(file[0] == 0xFF ? [0xFF, 0xD9] : "IEND"u8) >= 0;
}
