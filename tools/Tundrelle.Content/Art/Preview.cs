using System.Xml;
using SkiaSharp;

namespace Tundrelle.Content.Art;

/// <summary>Draws SVG files side by side on the board's cell colours, large and small, into one PNG file.</summary>
internal static class Preview
{
    private const int Large = 128;
    private const int Small = 48;
    private const int Gap = 8;
    private const int NameHeight = 20;
    private const int Columns = 7;
    private const int TileWidth = Large + Small + 3 * Gap;
    private const int TileHeight = Large + NameHeight + Gap;

    private static readonly SKColor[] s_cells = [new(0x44, 0x68, 0xB4), new(0x3B, 0x5B, 0xA3)];

    /// <param name="content">The content folder, for its palette and font.</param>
    /// <param name="paths">SVG files, or folders that are searched for them.</param>
    /// <returns>The number of faults; the other pictures are still drawn.</returns>
    public static int Run(string content, string png, IEnumerable<string> paths)
    {
        var variants = new SvgVariants(content);
        var pictures = paths.SelectMany(Files)
            .SelectMany(file => variants.Expand(Path.GetFileNameWithoutExtension(file), file).Select(picture => (File: file, picture.Name, picture.Svg)))
            .ToList();
        if (pictures.Count == 0)
            throw new FileNotFoundException("No SVG file was found.");

        int rows = (pictures.Count + Columns - 1) / Columns;
        using var surface = SKSurface.Create(new SKImageInfo(Math.Min(Columns, pictures.Count) * TileWidth, rows * TileHeight));
        using var typeface = SKTypeface.FromFile(Path.Combine(content, "fonts", "Nunito-ExtraBold.ttf"));
        surface.Canvas.Clear(s_cells[0]);
        int faults = 0;
        foreach (var (i, picture) in pictures.Index())
        {
            surface.Canvas.ResetMatrix();
            surface.Canvas.Translate(i % Columns * TileWidth, i / Columns * TileHeight);
            DrawTile(surface.Canvas, s_cells[i % 2], picture.Name, typeface);
            try
            {
                DrawSizes(surface.Canvas, picture.Svg);
            }
            catch (XmlException fault)
            {
                Fault.Report(picture.File, fault.LineNumber, fault.Message);
                faults++;
            }
        }
        using var image = surface.Snapshot();
        using var encoded = image.Encode();
        File.WriteAllBytes(png, encoded.AsSpan());
        return faults;
    }

    private static IEnumerable<string> Files(string path)
        => Directory.Exists(path) ? Directory.GetFiles(path, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [path];

    private static void DrawTile(SKCanvas canvas, SKColor cell, string name, SKTypeface typeface)
    {
        using var paint = new SKPaint { Color = cell, IsAntialias = true };
        canvas.DrawRect(0, 0, TileWidth, TileHeight, paint);
        using var font = new SKFont(typeface, 13);
        paint.Color = SKColors.White;
        canvas.DrawText(name, TileWidth / 2f, TileHeight - 6, SKTextAlign.Center, font, paint);
    }

    private static void DrawSizes(SKCanvas canvas, byte[] svg)
    {
        var size = SvgPainter.Draw(svg, 1, trim: false).Size;
        float longest = Math.Max(size.X, size.Y);
        DrawCentred(canvas, SvgPainter.Draw(svg, Large / longest, trim: false), Gap + Large / 2);
        DrawCentred(canvas, SvgPainter.Draw(svg, Small / longest, trim: false), 2 * Gap + Large + Small / 2);
    }

    private static void DrawCentred(SKCanvas canvas, Drawing drawing, int x)
    {
        using var image = SKImage.FromPixelCopy(new SKImageInfo(drawing.Width, drawing.Height, SKColorType.Rgba8888, SKAlphaType.Premul), drawing.Pixels);
        canvas.DrawImage(image, x - drawing.Width / 2, Gap + (Large - drawing.Height) / 2, SKSamplingOptions.Default);
    }
}
