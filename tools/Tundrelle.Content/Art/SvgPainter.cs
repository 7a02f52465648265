using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Tundrelle.Content.Art;

/// <summary>Draws SVG files.</summary>
internal static class SvgPainter
{
    /// <summary>Increment when rendering changes: it invalidates cached drawings.</summary>
    public const int Version = 2;

    /// <summary>The longest side in pixels. Every graphics card has textures that hold it with a border.</summary>
    private const int MaxSize = 4080;

    /// <summary>Renders a file at the given pixels per unit, optionally trimming its transparent borders.</summary>
    /// <exception cref="XmlException">The file has a fault, in the line that the exception names.</exception>
    public static Drawing Draw(byte[] file, float scale, bool trim)
    {
        var document = XDocument.Load(new MemoryStream(file), LoadOptions.SetLineInfo);
        if (SvgCheck.Faults(document).FirstOrDefault() is { Text: { } fault, Line: var line })
            throw new XmlException(fault, null, line, 1);
        using var svg = new SKSvg();
        if (svg.Load(new MemoryStream(file)) is not { CullRect: { IsEmpty: false } frame } picture)
            throw new XmlException("the picture has no size", null, 1, 1);

        if (Math.Max(frame.Width, frame.Height) * scale > MaxSize)
            throw new XmlException($"the picture is larger than {MaxSize} pixels", null, 1, 1);

        // Whole pixels, or the last ones would be half clear and neighbouring cells would show a seam.
        var size = new Vector2(frame.Width, frame.Height);
        var pixels = Vector2.Max(Vector2.One, Vector2.Round(size * scale));
        using var bitmap = Paint(picture, frame, pixels);
        var drawn = DrawnArea(bitmap);
        if (drawn.IsEmpty)
            throw new XmlException("nothing of the picture can be seen", null, 1, 1);
        var area = trim ? WithEdge(drawn, bitmap.Info.Rect) : bitmap.Info.Rect;
        return new Drawing(size, Pivot(document) ?? size / 2, pixels / size, area.Left, area.Top, area.Width, area.Height, Cut(bitmap, area));
    }

    private static SKBitmap Paint(SKPicture picture, SKRect frame, Vector2 pixels)
    {
        var bitmap = new SKBitmap(new SKImageInfo((int)pixels.X, (int)pixels.Y, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(pixels.X / frame.Width, pixels.Y / frame.Height);
        canvas.Translate(-frame.Left, -frame.Top);
        canvas.DrawPicture(picture);
        return bitmap;
    }

    /// <summary>The pivot from the root element's data-pivot attribute.</summary>
    private static Vector2? Pivot(XDocument document)
        => ((string?)document.Root!.Attribute("data-pivot"))?.Split(' ') is [var x, var y]
            ? new Vector2(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
            : null;

    /// <summary>The bounding box of the visible pixels.</summary>
    private static SKRectI DrawnArea(SKBitmap bitmap)
    {
        var drawn = SKRectI.Empty;
        for (int y = 0; y < bitmap.Height; y++)
        {
            var row = Row(bitmap, y, 0, bitmap.Width);
            int first = row.IndexOfAnyExcept((byte)0);
            if (first < 0)
                continue;
            int last = row.LastIndexOfAnyExcept((byte)0);
            var line = new SKRectI(first / Drawing.BytesPerPixel, y, last / Drawing.BytesPerPixel + 1, y + 1);
            drawn = drawn.IsEmpty ? line : SKRectI.Union(drawn, line);
        }
        return drawn;
    }

    /// <summary>Adds one clear pixel on each side where there is room: turned pictures then have smooth edges.</summary>
    private static SKRectI WithEdge(SKRectI drawn, SKRectI all) => SKRectI.Intersect(SKRectI.Inflate(drawn, 1, 1), all);

    private static byte[] Cut(SKBitmap bitmap, SKRectI area)
    {
        int rowBytes = area.Width * Drawing.BytesPerPixel;
        byte[] pixels = new byte[area.Height * rowBytes];
        for (int y = 0; y < area.Height; y++)
            Row(bitmap, area.Top + y, area.Left, area.Width).CopyTo(pixels.AsSpan(y * rowBytes));
        return pixels;
    }

    private static ReadOnlySpan<byte> Row(SKBitmap bitmap, int y, int left, int width)
        => bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes + left * Drawing.BytesPerPixel, width * Drawing.BytesPerPixel);
}
