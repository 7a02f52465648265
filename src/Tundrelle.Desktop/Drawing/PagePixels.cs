using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>The pixels of a page and their mipmaps.</summary>
internal sealed class PagePixels
{
    public const int Copies = 2;

    private PagePixels(byte[][] levels) => Levels = levels;

    /// <summary>Each half as wide and high as the one before.</summary>
    public byte[][] Levels { get; }

    public static PagePixels Read(PicturePage page)
    {
        byte[][] levels = new byte[1 + Copies][];
        levels[0] = page.Encoded is { } file ? Decode(file, page.Width, page.Height) : page.ReadPixels();
        for (int i = 1; i <= Copies; i++)
            levels[i] = Halve(levels[i - 1], Math.Max(1, page.Width >> (i - 1)), Math.Max(1, page.Height >> (i - 1)));
        return new PagePixels(levels);
    }

    /// <summary>What cannot be decoded of a damaged file stays transparent.</summary>
    private static byte[] Decode(byte[] file, int width, int height)
    {
        byte[] pixels = new byte[width * height * 4];
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        codec?.GetPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        return pixels;
    }

    private static byte[] Halve(byte[] pixels, int width, int height)
    {
        int halfWidth = Math.Max(1, width / 2), halfHeight = Math.Max(1, height / 2);
        byte[] half = GC.AllocateUninitializedArray<byte>(halfWidth * halfHeight * 4);
        // Runs at start-up, before tiered compilation would optimise it.
        Parallel.For(0, halfHeight, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (y) =>
        {
            var from = MemoryMarshal.Cast<byte, uint>(pixels);
            var upper = from.Slice(2 * y * width, width);
            var lower = from.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
            var row = MemoryMarshal.Cast<byte, uint>(half.AsSpan()).Slice(y * halfWidth, halfWidth);
            for (int x = 0; x < row.Length; x++)
            {
                int right = Math.Min(2 * x + 1, width - 1);
                row[x] = Mean(upper[2 * x], upper[right], lower[2 * x], lower[right]);
            }
        });
        return half;
    }

    /// <summary>The mean of four premultiplied colours, two channels at a time.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint everySecond = 0x00ff00ff, round = 0x00020002;
        uint even = (a & everySecond) + (b & everySecond) + (c & everySecond) + (d & everySecond) + round;
        uint odd = (a >> 8 & everySecond) + (b >> 8 & everySecond) + (c >> 8 & everySecond) + (d >> 8 & everySecond) + round;
        return even >> 2 & everySecond | (odd >> 2 & everySecond) << 8;
    }
}
