using System.IO.Compression;
using System.Runtime.InteropServices;
using Tundrelle.Engine.Videos;

namespace Tundrelle.Engine.Pictures;

/// <summary>One texture of a sheet.</summary>
/// <param name="File">The pixel file in the built content; null for the placeholder and for downloaded pictures.</param>
public sealed record PicturePage(string? File, int Width, int Height)
{
    private const int BytesPerPixel = 4;

    /// <summary>The PNG or JPEG file of a downloaded picture, which the renderer decodes; null for shipped pages.</summary>
    public byte[]? Encoded { get; init; }

    /// <summary>The video whose current frame the page shows; null for a still page.</summary>
    public WebpVideo? Video { get; init; }

    /// <summary>The name of the sheet that the page belongs to, such as "ui".</summary>
    public string? Sheet => Path.GetFileName(Path.GetDirectoryName(File));

    /// <summary>Reads the pixels of a shipped page: premultiplied RGBA, row by row.</summary>
    public byte[] ReadPixels() => File is null ? MissingPicture.Pixels() : Unpack(System.IO.File.ReadAllBytes(File));

    /// <summary>
    /// The file holds the strip size, each strip's compressed size, and the strips. They are compressed separately so that they
    /// can be unpacked in parallel.
    /// </summary>
    private byte[] Unpack(byte[] file)
    {
        // Not cleared, so that the system's page faults are spread over the threads that fill it.
        byte[] pixels = GC.AllocateUninitializedArray<byte>(Width * Height * BytesPerPixel);
        int stripSize = BitConverter.ToInt32(file);
        int[] sizes = MemoryMarshal.Cast<byte, int>(file).Slice(1, (pixels.Length + stripSize - 1) / stripSize).ToArray();
        int[] starts = new int[sizes.Length];
        starts[0] = (1 + sizes.Length) * sizeof(int);
        for (int i = 1; i < starts.Length; i++)
            starts[i] = starts[i - 1] + sizes[i - 1];

        Parallel.For(0, sizes.Length, i =>
        {
            using var strip = new DeflateStream(new MemoryStream(file, starts[i], sizes[i]), CompressionMode.Decompress);
            strip.ReadExactly(pixels.AsSpan(i * stripSize, Math.Min(stripSize, pixels.Length - i * stripSize)));
        });
        return pixels;
    }
}
