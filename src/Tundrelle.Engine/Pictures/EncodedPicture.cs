using System.Buffers.Binary;
using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>
/// Makes a picture from the bytes of a PNG or JPEG file. Only the header is read here; the renderer decodes the pixels
/// when the picture is first drawn.
/// </summary>
public static class EncodedPicture
{
    /// <summary>Larger pictures are refused: a small file could otherwise claim gigabytes of memory.</summary>
    public const int LongestSide = 4096;

    /// <summary>The picture, one canvas unit per pixel; null unless the bytes are a PNG or JPEG file of an acceptable size.</summary>
    /// <param name="decodedSide">A picture with a longer side keeps its size, but is scaled down to fewer pixels when it is decoded.</param>
    public static Picture? Read(byte[] file, int decodedSide = LongestSide)
    {
        if ((PngSize(file) ?? JpegSize(file)) is not ( > 0 and <= LongestSide and var width, > 0 and <= LongestSide and var height))
            return null;
        float scale = Math.Min(1, (float)decodedSide / Math.Max(width, height));
        var pixels = new PicturePixels(Math.Max(1, (int)(width * scale)), Math.Max(1, (int)(height * scale))) { Encoded = file };
        return Filling(pixels) with { Size = new(width, height), DrawnSize = new(width, height) };
    }

    /// <summary>The picture that shows all of these pixels.</summary>
    internal static Picture Filling(PicturePixels pixels) => new("downloaded", "picture")
    {
        Pixels = pixels,
        Size = new Vector2(pixels.Width, pixels.Height),
        DrawnSize = new Vector2(pixels.Width, pixels.Height),
    };

    private static (int Width, int Height)? PngSize(ReadOnlySpan<byte> file)
        => file is [0x89, (byte)'P', (byte)'N', (byte)'G', ..] && file.Length >= 24 && file[12..16].SequenceEqual("IHDR"u8)
            ? (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]))
            : null;

    /// <summary>Skips segments up to the frame header: marker, length, precision, height, width.</summary>
    private static (int Width, int Height)? JpegSize(ReadOnlySpan<byte> file)
    {
        if (file is not [0xFF, 0xD8, ..])
            return null;
        for (int at = 2; at + 9 <= file.Length && file[at] == 0xFF;)
        {
            byte marker = file[at + 1];
            if (marker is 0xC0 or 0xC1 or 0xC2)
                return (BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]), BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..]));
            at += marker == 0xFF ? 1 : 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]);
        }
        return null;
    }
}
