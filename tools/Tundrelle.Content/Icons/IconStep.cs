using System.Buffers.Binary;
using SkiaSharp;
using Tundrelle.Content.Art;

namespace Tundrelle.Content.Icons;

/// <summary>
/// Draws the program's icon in the formats of each system. They lie beside the content, since the game does not read them: the build
/// puts them into the program and its package.
/// </summary>
internal static class IconStep
{
    public const string Folder = "icons";

    private const int WindowSize = 64;
    private const int PngSize = 256;

    /// <summary>The sizes of a Windows icon.</summary>
    private static readonly int[] s_windowsSizes = [16, 24, 32, 48, 64, 128, 256];

    /// <summary>The names that macOS gives to each size, and its pixels.</summary>
    private static readonly (string Name, int Size)[] s_macSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public static int Run(string source, string output)
    {
        string picture = Path.Combine(source, "art/ui/app_icon.svg");
        if (!File.Exists(picture))
            return 0;
        byte[] svg = File.ReadAllBytes(picture);
        string folder = Path.Combine(Path.GetDirectoryName(output)!, Folder);
        var pngs = s_windowsSizes.Union(s_macSizes.Select(static mac => mac.Size)).AsParallel().ToDictionary(static size => size, size => Png(svg, size));
        Output.Write(Path.Combine(folder, "Tundrelle.ico"), Ico(pngs));
        Output.Write(Path.Combine(folder, "Tundrelle.icns"), Icns(pngs));
        Output.Write(Path.Combine(folder, "Tundrelle.png"), pngs[PngSize]);
        Output.Write(Path.Combine(folder, "Icon.bmp"), Bmp(svg));
        return 0;
    }

    private static byte[] Ico(Dictionary<int, byte[]> pngs)
    {
        byte[] head = new byte[6 + 16 * s_windowsSizes.Length];
        head[2] = 1;
        head[4] = (byte)s_windowsSizes.Length;
        int start = head.Length;
        foreach (var (i, size) in s_windowsSizes.Index())
        {
            var entry = head.AsSpan(6 + 16 * i, 16);
            entry[0] = entry[1] = (byte)size; // 0 stands for 256
            entry[4] = 1;
            entry[6] = 32;
            BinaryPrimitives.WriteInt32LittleEndian(entry[8..], pngs[size].Length);
            BinaryPrimitives.WriteInt32LittleEndian(entry[12..], start);
            start += pngs[size].Length;
        }
        return [.. head, .. s_windowsSizes.SelectMany(size => pngs[size])];
    }

    private static byte[] Icns(Dictionary<int, byte[]> pngs)
        => Block("icns", [.. s_macSizes.SelectMany(mac => Block(mac.Name, pngs[mac.Size]))]);

    private static byte[] Block(string name, byte[] content)
    {
        byte[] length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, 8 + content.Length);
        return [.. System.Text.Encoding.ASCII.GetBytes(name), .. length, .. content];
    }

    /// <summary>The window's icon, in the only format that SDL reads: blue, green, red and alpha, from the bottom row up.</summary>
    private static byte[] Bmp(byte[] svg)
    {
        const int headerSize = 54;
        using var image = Draw(svg, WindowSize);
        using var pixels = new SKBitmap(new SKImageInfo(WindowSize, WindowSize, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        byte[] file = new byte[headerSize + pixels.ByteCount];
        "BM"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(2), file.Length);
        file[10] = headerSize;
        file[14] = headerSize - 14;
        file[18] = file[22] = WindowSize;
        file[26] = 1;
        file[28] = 32;
        for (int row = 0; row < WindowSize; row++)
            pixels.GetPixelSpan().Slice((WindowSize - 1 - row) * pixels.RowBytes, pixels.RowBytes).CopyTo(file.AsSpan(headerSize + row * pixels.RowBytes));
        return file;
    }

    private static byte[] Png(byte[] svg, int size)
    {
        using var image = Draw(svg, size);
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    private static SKImage Draw(byte[] svg, int size)
    {
        var drawing = SvgPainter.Draw(svg, size / 256f, trim: false);
        return SKImage.FromPixelCopy(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul), drawing.Pixels);
    }
}
