using System.IO.Compression;
using Tundrelle.Engine.Videos;

namespace Tundrelle.Engine.Pictures;

/// <summary>The pixels of a picture, which all its names share.</summary>
/// <param name="File">The sheet's pixel file in the built content; null for the placeholder, downloaded pictures and videos.</param>
/// <param name="Start">Where the compressed pixels begin in that file.</param>
public sealed record PicturePixels(int Width, int Height, string? File = null, long Start = 0)
{
    public const int BytesPerPixel = 4;

    /// <summary>The PNG or JPEG file of a downloaded picture, which the renderer decodes; null for shipped pictures.</summary>
    public byte[]? Encoded { get; init; }

    /// <summary>The video whose current frame is shown; null for a still picture.</summary>
    public WebpVideo? Video { get; init; }

    /// <summary>Unpacks a shipped picture. Its strips of rows are compressed alone, so those of a large one are unpacked side by side.</summary>
    /// <param name="readRow">Reads the row of that number, premultiplied RGBA, from the stream.</param>
    public void Unpack(Action<int, Stream> readRow)
    {
        if (File is null)
        {
            using var missing = new MemoryStream(MissingPicture.Pixels());
            ReadRows(missing, 0, Height, readRow);
            return;
        }
        long[] strips = FindStrips(File);
        int rows = (Height + strips.Length - 1) / strips.Length;
        if (strips.Length == 1)
            Unpack(0);
        else
            Parallel.For(0, strips.Length, Unpack);

        void Unpack(int strip)
        {
            using var file = System.IO.File.OpenRead(File);
            file.Position = strips[strip];
            using var pixels = new DeflateStream(file, CompressionMode.Decompress);
            ReadRows(pixels, strip * rows, Math.Min(Height, (strip + 1) * rows), readRow);
        }
    }

    private static void ReadRows(Stream pixels, int first, int end, Action<int, Stream> readRow)
    {
        for (int row = first; row < end; row++)
            readRow(row, pixels);
    }

    /// <summary>Before the strips stand their number and their lengths in bytes.</summary>
    private long[] FindStrips(string file)
    {
        using var reader = new BinaryReader(System.IO.File.OpenRead(file));
        reader.BaseStream.Position = Start;
        long[] strips = new long[reader.ReadByte()];
        long position = Start + 1 + strips.Length * sizeof(int);
        for (int strip = 0; strip < strips.Length; strip++)
        {
            strips[strip] = position;
            position += reader.ReadInt32();
        }
        return strips;
    }
}
