using SkiaSharp;
using Tundrelle.Desktop.Drawing;

namespace Tundrelle.Desktop.Gallery;

/// <summary>Small pictures side by side with their names below, saved as one file.</summary>
internal sealed class ContactSheet(SKTypeface typeface, int cellWidth, int cellHeight, int columns)
{
    private const int Gap = 8;
    private const int NameHeight = 18;
    public static readonly SKColor Ground = new(0x7c, 0x8f, 0xa6);

    private readonly List<(SKImage Picture, string Name)> _cells = [];

    /// <summary>Adds a picture, shrunk to its cell if it is larger; the sheet disposes of it.</summary>
    public void Add(SKImage picture, string name) => _cells.Add((picture, name));

    public void Save(string file)
    {
        if (_cells.Count == 0)
            return;
        int rows = (_cells.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(
            Gap + Math.Min(columns, _cells.Count) * (cellWidth + Gap), Gap + rows * (cellHeight + NameHeight + Gap)));
        surface.Canvas.Clear(Ground);
        foreach (var (i, cell) in _cells.Index())
        {
            Draw(surface.Canvas, cell.Picture, cell.Name, Gap + i % columns * (cellWidth + Gap), Gap + i / columns * (cellHeight + NameHeight + Gap));
            cell.Picture.Dispose();
        }
        using var picture = surface.Snapshot();
        picture.Save(file);
    }

    private void Draw(SKCanvas canvas, SKImage picture, string name, int left, int top)
    {
        float scale = Math.Min(1, Math.Min((float)cellWidth / picture.Width, (float)cellHeight / picture.Height));
        float width = picture.Width * scale, height = picture.Height * scale;
        float x = left + (cellWidth - width) / 2, y = top + (cellHeight - height) / 2;
        canvas.DrawImage(picture, SKRect.Create(x, y, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var font = new SKFont(typeface, 13);
        float wide = font.MeasureText(name);
        if (wide > cellWidth)
            font.Size *= cellWidth / wide;
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawText(name, left + cellWidth / 2f, top + cellHeight + NameHeight - 5, SKTextAlign.Center, font, paint);
    }
}
