using System.IO.Compression;
using System.Runtime.InteropServices;
using Tundrelle.Engine.Videos;

namespace Tundrelle.Engine.Pictures;

/// <summary>The place for the row of that number: premultiplied RGBA.</summary>
public delegate Span<uint> PixelRow(int number);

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

    /// <summary>Unpacks a shipped picture. Its strips of rows are compressed separately, so a large one is unpacked in parallel.</summary>
    /// <exception cref="InvalidDataException">The file is damaged. If the picture has several strips, an <see cref="AggregateException"/> holds it.</exception>
    public void Unpack(PixelRow rowOf)
    {
        if (File is null)
        {
            uint[] missing = MissingPicture.Pixels();
            for (int y = 0; y < Height; y++)
                missing.AsSpan(y * Width, Width).CopyTo(rowOf(y));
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
            bool holdsDifferences = file.ReadByte() != 0;
            using var pixels = new BrotliStream(file, CompressionMode.Decompress);
            for (int y = strip * rows; y < Math.Min(Height, (strip + 1) * rows); y++)
            {
                var row = rowOf(y);
                Read(pixels, row);
                if (holdsDifferences)
                    AddUp(row);
            }
        }
    }

    private static void Read(BrotliStream pixels, Span<uint> row)
    {
        try
        {
            pixels.ReadExactly(MemoryMarshal.AsBytes(row));
        }
        catch (InvalidOperationException error) // what the stream makes of damaged data
        {
            throw new InvalidDataException(error.Message, error);
        }
    }

    /// <summary>Turns the differences between each pixel and the one to its left into the pixels. No channel carries into the next.</summary>
    private static void AddUp(Span<uint> row)
    {
        const uint highBits = 0x80808080;
        uint pixel = 0;
        foreach (ref uint next in row)
            next = pixel = (pixel & ~highBits) + (next & ~highBits) ^ (pixel ^ next) & highBits;
    }

    /// <summary>The strips are preceded by their number and their lengths in bytes.</summary>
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
        return strips.Length > 0 ? strips : throw new InvalidDataException("The picture has no pixels.");
    }
}
