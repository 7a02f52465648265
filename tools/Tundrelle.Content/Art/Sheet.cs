using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Xml;

namespace Tundrelle.Content.Art;

/// <summary>One sheet: a folder of SVG files, built into a file of compressed pixels and an index of the pictures in it.</summary>
internal sealed class Sheet(string folder, IReadOnlyList<PictureSource> pictures)
{
    /// <summary>Increment when the output format changes: it invalidates built sheets.</summary>
    private const int Version = 8;

    private const string PixelFile = "pixels";

    /// <summary>A larger picture is packed in several strips of rows.</summary>
    private const int StripPixels = 256 * 1024;

    /// <summary>From 0 to 11. More than 8 takes ten times as long.</summary>
    private const int PackingQuality = 7;

    /// <summary>How far back repetitions are sought, as a power of two in bytes.</summary>
    private const int PackingWindow = 18;

    /// <summary>Builds the sheet into its folder, unless the existing one is up to date.</summary>
    /// <returns>The number of faulty pictures; if there are any, the old sheet stays.</returns>
    public int Build(DrawingCache cache)
    {
        string index = Path.Combine(folder, "index.txt");
        string title = $"# {Key()}";
        if (File.Exists(index) && File.ReadLines(index).FirstOrDefault() == title)
            return 0;

        // Pictures that look the same share one drawing.
        var sources = pictures.DistinctBy(picture => picture.Key).ToList();
        var drawings = new Drawing?[sources.Count];
        Parallel.For(0, sources.Count, i => drawings[i] = Draw(sources[i], cache));
        int faults = drawings.Count(drawing => drawing is null);
        if (faults == 0)
            Write(index, title, [.. sources.Zip(drawings, (source, drawing) => (source.Key, drawing!))]);
        return faults;
    }

    private string Key()
    {
        var text = new StringBuilder().Append(Version);
        foreach (var picture in pictures)
            text.Append(CultureInfo.InvariantCulture, $"\n{picture.Id} {picture.Key} {picture.Settings}");
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())).AsSpan(0, 16));
    }

    private static Drawing? Draw(PictureSource picture, DrawingCache cache)
    {
        try
        {
            return cache.Get(picture.Key, picture.Draw);
        }
        catch (XmlException fault)
        {
            Fault.Report(picture.Path, fault.LineNumber, fault.Message);
        }
        catch (Exception fault) // whatever the renderer makes of a strange file
        {
            Fault.Report(picture.Path, fault.Message);
        }
        return null;
    }

    private void Write(string index, string title, List<(string Key, Drawing Drawing)> drawings)
    {
        var file = new MemoryStream();
        var starts = new Dictionary<string, (Drawing Drawing, long Start)>();
        foreach (var (key, drawing, packed) in drawings.AsParallel().AsOrdered().Select(item => (item.Key, item.Drawing, Pack(item.Drawing))))
        {
            starts.Add(key, (drawing, file.Position));
            file.Write(packed);
        }

        Directory.CreateDirectory(folder);
        File.Delete(index); // written last, so that an index marks a complete sheet
        Output.Write(Path.Combine(folder, PixelFile), file.ToArray());
        string[] lines = [title, .. pictures.Select(picture => Line(picture, starts[picture.Key].Drawing, starts[picture.Key].Start))];
        Output.Write(index, Encoding.UTF8.GetBytes(string.Join('\n', lines) + "\n"));
        Output.Prune(folder, [index, Path.Combine(folder, PixelFile)]);
    }

    /// <summary>
    /// Compresses a picture alone, so that the game can read it without the others: the number of its strips, their lengths, and
    /// the strips, each after a byte that is 1 if it holds the differences of neighbouring pixels.
    /// </summary>
    private static byte[] Pack(Drawing drawing)
    {
        int wanted = Math.Clamp((int)Math.Ceiling((double)drawing.Width * drawing.Height / StripPixels), 1, Math.Min(drawing.Height, byte.MaxValue));
        int stripBytes = (drawing.Height + wanted - 1) / wanted * drawing.Width * 4;
        byte[][] strips = [.. drawing.Pixels.Chunk(stripBytes).Select(strip => Compress(strip, drawing.Width))];
        using var packed = new MemoryStream();
        using var writer = new BinaryWriter(packed);
        writer.Write((byte)strips.Length);
        foreach (byte[] strip in strips)
            writer.Write(strip.Length);
        foreach (byte[] strip in strips)
            writer.Write(strip);
        return packed.ToArray();
    }

    /// <summary>Gradients take less room as differences, flat areas mostly as they are.</summary>
    private static byte[] Compress(byte[] pixels, int width)
    {
        byte[] plain = Compress(pixels, mark: 0), differences = Compress(Differences(pixels, width * Drawing.BytesPerPixel), mark: 1);
        return plain.Length <= differences.Length ? plain : differences;
    }

    /// <summary>What each pixel differs by from the one to its left.</summary>
    private static byte[] Differences(byte[] pixels, int rowBytes)
    {
        byte[] differences = new byte[pixels.Length];
        for (int i = 0; i < pixels.Length; i++)
            differences[i] = i % rowBytes < Drawing.BytesPerPixel ? pixels[i] : (byte)(pixels[i] - pixels[i - Drawing.BytesPerPixel]);
        return differences;
    }

    private static byte[] Compress(byte[] bytes, byte mark)
    {
        byte[] packed = new byte[1 + BrotliEncoder.GetMaxCompressedLength(bytes.Length)];
        packed[0] = mark;
        return BrotliEncoder.TryCompress(bytes, packed.AsSpan(1), out int length, PackingQuality, PackingWindow)
            ? packed[..(1 + length)]
            : throw new InvalidOperationException("the buffer for packed pixels is too small");
    }

    private static string Line(PictureSource picture, Drawing drawing, long start)
    {
        var settings = picture.Settings;
        var pivot = settings.Pivot ?? drawing.Pivot;
        return Line(picture.Id, start, drawing.Width, drawing.Height,
            drawing.Offset.X, drawing.Offset.Y, drawing.DrawnSize.X, drawing.DrawnSize.Y, drawing.Size.X, drawing.Size.Y, pivot.X, pivot.Y,
            settings.Margins.X, settings.Margins.Y, settings.Margins.Z, settings.Margins.W);
    }

    private static string Line(params ReadOnlySpan<object> fields)
    {
        var line = new StringBuilder();
        foreach (object field in fields)
            line.Append(CultureInfo.InvariantCulture, $"{field}\t");
        return line.ToString(0, line.Length - 1);
    }
}
