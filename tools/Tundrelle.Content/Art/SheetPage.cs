using System.IO.Compression;

namespace Tundrelle.Content.Art;

/// <summary>A texture page that is being filled.</summary>
internal sealed class SheetPage(int width, int height)
{
    /// <summary>Each picture's edge pixels are repeated this far outwards: a stretched or turned picture never shows its neighbour.</summary>
    public const int Border = 2;

    public const int MaxPictureSize = Packer.MaxPageSize - 2 * Border;

    private const int StripSize = 256 * 1024;

    private readonly byte[] _pixels = new byte[width * height * Drawing.BytesPerPixel];

    public int Width => width;

    public int Height => height;

    /// <summary>Draws a picture with its border; x and y are the place of the picture itself.</summary>
    public void Add(Drawing drawing, int x, int y)
    {
        for (int row = -Border; row < drawing.Height + Border; row++)
            AddRow(drawing.Row(Math.Clamp(row, 0, drawing.Height - 1)), ((y + row) * width + x) * Drawing.BytesPerPixel);
    }

    private void AddRow(ReadOnlySpan<byte> row, int at)
    {
        row.CopyTo(_pixels.AsSpan(at));
        for (int i = 0; i < Border; i++)
        {
            row[..Drawing.BytesPerPixel].CopyTo(_pixels.AsSpan(at - (i + 1) * Drawing.BytesPerPixel));
            row[^Drawing.BytesPerPixel..].CopyTo(_pixels.AsSpan(at + row.Length + i * Drawing.BytesPerPixel));
        }
    }

    /// <summary>
    /// The page as a file: the strip size, each strip's compressed size, then the strips. They are compressed separately
    /// so that the game can decompress them in parallel.
    /// </summary>
    public byte[] ToFile()
    {
        byte[][] strips = [.. _pixels.Chunk(StripSize).AsParallel().AsOrdered().Select(Pack)];
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(StripSize);
        foreach (byte[] strip in strips)
            writer.Write(strip.Length);
        foreach (byte[] strip in strips)
            writer.Write(strip);
        return file.ToArray();
    }

    private static byte[] Pack(byte[] strip)
    {
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest))
            deflate.Write(strip);
        return packed.ToArray();
    }
}
