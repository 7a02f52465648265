using SkiaSharp;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>
/// Which layers of a text to paint. Cached digits need outline and shadow separately, to draw them under their neighbours.
/// </summary>
[Flags]
internal enum TextParts
{
    Under = 1,
    Letters = 2,
    All = Under | Letters,
}

/// <summary>Paints laid-out texts into premultiplied pixels: shadows first, then outlines, then the letters.</summary>
internal sealed class TextPainter
{
    // Accents and swashes may exceed the line's box by this fraction of the letter size.
    private const float Overhang = .2f;
    private const float GradientTop = -.72f;

    private readonly record struct Piece(SKTextBlob Blob, float X, float Y, float Size, SKColor? Color);

    private byte[] _pixels = [];

    /// <summary>The picture's size and how far it reaches beyond the text's box on each side, in pixels.</summary>
    public static (int Width, int Height, int Margin) Measure(TextLayout layout, TextStyle style, float scale)
    {
        int margin = (int)MathF.Ceiling(layout.Size * scale * (style.Reach + Overhang)) + 1;
        return ((int)MathF.Ceiling(layout.Width * scale) + 2 * margin, (int)MathF.Ceiling(layout.Height * scale) + 2 * margin, margin);
    }

    /// <summary>Paints a text; the pixels are valid until the next call.</summary>
    /// <param name="align">The alignment of lines: 0 left, 0.5 centre, 1 right.</param>
    public byte[] Paint(TextLayout layout, TextStyle style, float align, float scale, TextParts parts = TextParts.All)
    {
        var (width, height, margin) = Measure(layout, style, scale);
        var pieces = Cut(layout, align, scale);
        byte[] pixels = Paint(width, height, canvas =>
        {
            canvas.Translate(margin, margin);
            if (parts.HasFlag(TextParts.Under))
                PaintUnder(canvas, pieces, style);
            if (parts.HasFlag(TextParts.Letters))
                PaintLetters(canvas, pieces, style);
        });
        foreach (var piece in pieces)
            piece.Blob.Dispose();
        return pixels;
    }

    /// <summary>Runs a drawing on an empty canvas; the pixels are valid until the next call.</summary>
    public unsafe byte[] Paint(int width, int height, Action<SKCanvas> draw)
    {
        int size = width * height * 4;
        if (_pixels.Length < size)
            _pixels = new byte[size];
        _pixels.AsSpan(0, size).Clear();
        fixed (byte* start = _pixels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)start, width * 4);
            draw(surface.Canvas);
            surface.Flush();
        }
        return _pixels;
    }

    /// <summary>One piece for each font, line and mark.</summary>
    private static List<Piece> Cut(TextLayout layout, float align, float scale)
    {
        var pieces = new List<Piece>();
        var glyphs = layout.Text.Glyphs;
        foreach (var line in layout.Lines)
        {
            float x = (layout.Width - line.Width) * align * scale;
            for (int from = line.Start, to; from < line.End; from = to)
            {
                to = from + 1;
                while (to < line.End && glyphs[to].Face == glyphs[from].Face && glyphs[to].Span == glyphs[from].Span)
                    to++;
                var mark = layout.Text.Spans[glyphs[from].Span].Mark;
                float size = layout.SizeOf(glyphs[from].Span) * scale;
                var (blob, width) = Blob(glyphs.AsSpan(from, to - from), size, mark.Bold);
                if (blob is not null)
                    pieces.Add(new Piece(blob, x, line.Baseline * scale, size, mark.Color));
                x += width;
            }
        }
        return pieces;
    }

    private static (SKTextBlob? Blob, float Width) Blob(ReadOnlySpan<Glyph> glyphs, float size, bool bold)
    {
        ushort[] ids = new ushort[glyphs.Length];
        var places = new SKPoint[glyphs.Length];
        float pen = 0;
        for (int i = 0; i < glyphs.Length; i++)
        {
            ids[i] = glyphs[i].Id;
            places[i] = new SKPoint((pen + glyphs[i].X) * size, glyphs[i].Y * size);
            pen += glyphs[i].Advance;
        }
        using var font = glyphs[0].Face.At(size, embolden: bold && !glyphs[0].Face.HasHeavyCut);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(ids, font, places);
        return (builder.Build(), pen * size);
    }

    private static void PaintUnder(SKCanvas canvas, List<Piece> pieces, TextStyle style)
    {
        if (!style.HasOutline && !style.HasShadow)
            return;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = style.HasOutline ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
            StrokeJoin = SKStrokeJoin.Round,
        };
        if (style.HasShadow)
        {
            paint.Color = style.Shadow.ToPaint();
            foreach (var piece in pieces)
            {
                paint.StrokeWidth = 2 * style.OutlineWidth * piece.Size;
                using var blur = style.ShadowBlur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.ShadowBlur * piece.Size) : null;
                paint.MaskFilter = blur;
                canvas.DrawText(piece.Blob, piece.X, piece.Y + style.ShadowDrop * piece.Size, paint);
            }
            paint.MaskFilter = null;
        }
        if (style.HasOutline)
        {
            paint.Color = style.Outline.ToPaint();
            foreach (var piece in pieces)
            {
                paint.StrokeWidth = 2 * style.OutlineWidth * piece.Size;
                canvas.DrawText(piece.Blob, piece.X, piece.Y, paint);
            }
        }
    }

    private static void PaintLetters(SKCanvas canvas, List<Piece> pieces, TextStyle style)
    {
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var piece in pieces)
        {
            bool plain = piece.Color is not null || style.Top == style.Bottom;
            paint.Color = piece.Color ?? style.Top.ToPaint();
            using var gradient = plain ? null : SKShader.CreateLinearGradient(
                new SKPoint(0, piece.Y + GradientTop * piece.Size), new SKPoint(0, piece.Y),
                [style.Top.ToPaint(), style.Bottom.ToPaint()], SKShaderTileMode.Clamp);
            paint.Shader = gradient;
            canvas.DrawText(piece.Blob, piece.X, piece.Y, paint);
        }
    }
}
