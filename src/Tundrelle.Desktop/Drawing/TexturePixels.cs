using System.Buffers;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Tundrelle.Engine.Pictures;
using ScreenRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// A picture's pixels as a texture needs them: with a border, and followed by their mipmaps. They lie outside the managed heap,
/// which would hold on to the room of large arrays.
/// </summary>
internal sealed unsafe class TexturePixels : IDisposable
{
    public const int Mipmaps = 2;

    /// <summary>
    /// The edge pixels are repeated this far outwards, one pixel in the smallest mipmap: a stretched or turned picture never
    /// shows its neighbour.
    /// </summary>
    public const int Border = 1 << Mipmaps;

    private const int BytesPerPixel = PicturePixels.BytesPerPixel;

    private const int Levels = 1 + Mipmaps;

    private const int PixelsPerUpload = 128 << 10;

    private readonly uint* _levels;
    private readonly int _length;
    private readonly int _halvings;

    /// <summary>The border around the full picture.</summary>
    private readonly int _border;

    private readonly int _fullWidth;
    private readonly int _fullHeight;

    private TexturePixels(PicturePixels source, bool isHalved)
    {
        _halvings = isHalved ? 1 : 0;
        _border = Border << _halvings;
        // Multiples of the border, so that each mipmap fills whole pixels.
        (_fullWidth, _fullHeight) = (Framed(source.Width), Framed(source.Height));
        (Width, Height) = (_fullWidth >> _halvings, _fullHeight >> _halvings);
        for (int level = 0; level < _halvings + Levels; level++)
            _length += (_fullWidth >> level) * (_fullHeight >> level);
        _levels = (uint*)NativeMemory.Alloc((nuint)_length, sizeof(uint));
    }

    /// <summary>Only the picture's first mipmap and those after it are uploaded, which is enough in a small window.</summary>
    public bool IsHalved => _halvings > 0;

    /// <summary>The width with the border.</summary>
    public int Width { get; }

    public int Height { get; }

    public static TexturePixels Read(PicturePixels source, bool isHalved = false)
    {
        var pixels = new TexturePixels(source, isHalved);
        if (source.Encoded is { } file)
            pixels.Decode(file, source.Width, source.Height);
        else
            pixels.Unpack(source);
        pixels.RepeatEdges(source.Width, source.Height);
        pixels.Shrink();
        return pixels;
    }

    /// <summary>A pixel of the picture, as 0xAABBGGRR.</summary>
    public uint this[int x, int y] => Row(y)[_border + x];

    /// <summary>Uploads the picture and its mipmaps. The place is that of the border's corner, in multiples of the border.</summary>
    public void CopyTo(Texture2D texture, int x, int y)
    {
        uint[] rows = ArrayPool<uint>.Shared.Rent(PixelsPerUpload);
        for (int level = 0, start = _halvings * _fullWidth * _fullHeight; level < Levels; level++)
        {
            int width = Width >> level, height = Height >> level;
            for (int row = 0, count; row < height; row += count)
            {
                count = Math.Min(height - row, PixelsPerUpload / width);
                Pixels.Slice(start, count * width).CopyTo(rows);
                texture.SetData(level, new ScreenRectangle(x >> level, (y >> level) + row, width, count), rows, 0, count * width);
                start += count * width;
            }
        }
        ArrayPool<uint>.Shared.Return(rows);
    }

    public void Dispose() => NativeMemory.Free(_levels);

    private Span<uint> Pixels => new(_levels, _length);

    private int Framed(int length) => (length + 3 * _border - 1) / _border * _border;

    /// <summary>The row of the full size that holds a row of the picture.</summary>
    private Span<uint> Row(int y) => Pixels.Slice((_border + y) * _fullWidth, _fullWidth);

    private void Unpack(PicturePixels source)
    {
        try
        {
            source.Unpack(y => Row(y).Slice(_border, source.Width));
        }
        catch (Exception error) when (error is AggregateException or IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"A picture of {source.File} cannot be read: {error.Message}");
            Pixels.Clear();
        }
    }

    /// <summary>What cannot be decoded of a damaged download stays transparent.</summary>
    private void Decode(byte[] file, int width, int height)
    {
        Pixels.Clear();
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null)
            return;
        fixed (uint* corner = Row(0)[_border..])
        {
            using var place = new SKPixmap(new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)corner, _fullWidth * BytesPerPixel);
            if (codec.Info.Size == place.Size)
            {
                codec.GetPixels(place.Info, place.GetPixels(), place.RowBytes, SKCodecOptions.Default);
                return;
            }
            // A JPEG file can be decoded at about the right size, which is far quicker than scaling it.
            using var near = new SKBitmap(place.Info.WithSize(codec.GetScaledDimensions((float)width / codec.Info.Width)));
            near.Erase(SKColors.Transparent);
            codec.GetPixels(near.Info, near.GetPixels());
            using var pixels = near.PeekPixels();
            pixels.ScalePixels(place, new SKSamplingOptions(SKFilterMode.Linear, near.Width > 2 * width ? SKMipmapMode.Linear : SKMipmapMode.None));
        }
    }

    private void RepeatEdges(int width, int height)
    {
        for (int y = 0; y < height; y++)
        {
            var row = Row(y);
            row[.._border].Fill(row[_border]);
            row[(_border + width)..].Fill(row[_border + width - 1]);
        }
        for (int y = -_border; y < _fullHeight - _border; y++)
        {
            if (y < 0 || y >= height)
                Row(Math.Clamp(y, 0, height - 1)).CopyTo(Row(y));
        }
    }

    /// <summary>Makes the mipmaps, each half as wide and high as the one before.</summary>
    private void Shrink()
    {
        var from = Pixels;
        var (width, height) = (_fullWidth, _fullHeight);
        for (int level = 0; level < _halvings + Mipmaps; level++)
        {
            var to = from[(width * height)..];
            for (int y = 0; y < height / 2; y++)
            {
                var upper = from.Slice(2 * y * width, width);
                var lower = from.Slice((2 * y + 1) * width, width);
                var row = to.Slice(y * width / 2, width / 2);
                for (int x = 0; x < row.Length; x++)
                    row[x] = Mean(upper[2 * x], upper[2 * x + 1], lower[2 * x], lower[2 * x + 1]);
            }
            from = to;
            (width, height) = (width / 2, height / 2);
        }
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
