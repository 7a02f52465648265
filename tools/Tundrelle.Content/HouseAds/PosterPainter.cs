using SkiaSharp;

namespace Tundrelle.Content.HouseAds;

/// <summary>Paints the icons and posters of one sample title.</summary>
internal sealed class PosterPainter(PosterArt art, SampleTitle title)
{
    private const float IconSide = 128;
    private const float IconScale = 1.5f;
    private const int RayCount = 14;
    private const string Cloud = "lands/cloud", Hills = "lands/far_hills", Glint = "lands/glint";

    private static readonly SKColor s_shadow = new(0x1A, 0x0F, 0x45, 0x70);

    /// <summary>The drawings that the title's pictures need.</summary>
    public static IEnumerable<string> ArtOf(SampleTitle title) => [title.Hero, title.Landmark, title.Prop, GroundOf(title), Cloud, Hills, Glint];

    public SKImage Icon() => Paint(new(IconSide, IconSide), IconScale, canvas =>
    {
        using var shape = new SKRoundRect(new SKRect(3, 3, 125, 125), 27);
        Tile(canvas, shape, new Figure(56, 134, 130));
        Stand(canvas, title.Prop, new Figure(104, 112, 46));
        SampleTag(canvas, new SKPoint(54, 114), 11);
    });

    /// <param name="isLit">Unlit, the icon is darkened.</param>
    public SKImage RoundIcon(bool isLit) => Paint(new(IconSide, IconSide), IconScale, canvas =>
    {
        using var shape = new SKRoundRect(new SKRect(3, 3, 125, 125), 61);
        Tile(canvas, shape, new Figure(64, 134, isLit ? 134 : 124));
        SampleTag(canvas, new SKPoint(64, 14), 13);
        if (!isLit)
            canvas.DrawColor(s_shadow, SKBlendMode.SrcATop);
    });

    public SKImage Poster(PosterLayout layout) => Paint(layout.Size, layout.Scale, canvas =>
    {
        var (width, height) = (layout.Size.Width, layout.Size.Height);
        Scenery(canvas, layout);
        Stand(canvas, title.Landmark, layout.Landmark);
        foreach (var prop in layout.Props)
            Stand(canvas, title.Prop, prop);
        Stand(canvas, title.Hero, layout.Hero, hasHalo: true);
        Logo(canvas, layout.Logo);
        Stand(canvas, Glint, new Figure(layout.Logo.Left + 14, layout.Logo.Top + 26, 36));
        Stand(canvas, Glint, new Figure(layout.Logo.Right - 8, layout.Logo.Bottom + 4, 26));
        SampleTag(canvas, new SKPoint(width - 48, height - 18), MathF.Min(15, height / 8));
    });

    /// <summary>The pictures that the trailer's script names, each with the box that it fills around its centre.</summary>
    public Dictionary<string, (SKRect, SKImage)> TrailerPictures()
    {
        return new()
        {
            ["scenery"] = Piece(PosterLayout.Stage.Size, canvas => Scenery(canvas, PosterLayout.Stage)),
            ["hero"] = Standing(title.Hero, 270, hasHalo: true),
            ["landmark"] = Standing(title.Landmark, 210),
            ["prop"] = Standing(title.Prop, 84, hasHalo: true),
            ["glint"] = Standing(Glint, 64),
            ["logo"] = Piece(new(400, 170), canvas => Logo(canvas, new SKRect(30, 25, 370, 145))),
            ["tag"] = Piece(new(90, 30), canvas => SampleTag(canvas, new SKPoint(45, 15), 15)),
        };

        static (SKRect, SKImage) Piece(SKSize size, Action<SKCanvas> paint)
            => (SKRect.Create(new SKPoint(-size.Width / 2, -size.Height / 2), size), Paint(size, 1, paint));

        (SKRect, SKImage) Standing(string name, float height, bool hasHalo = false)
            => Piece(new(height * 2, height * 1.2f), canvas => Stand(canvas, name, new Figure(height, height * 1.1f, height), hasHalo));
    }

    private static string GroundOf(SampleTitle title) => "episodes/card_ground_" + title.Ground;

    private static SKImage Paint(SKSize size, float scale, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(size.Width * scale), (int)(size.Height * scale)));
        surface.Canvas.Clear();
        surface.Canvas.Scale(scale);
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    private static SKPaint Pen(SKColor color, float width = 0)
        => new() { Color = color, IsAntialias = true, IsStroke = width > 0, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };

    private void Scenery(SKCanvas canvas, PosterLayout layout)
    {
        var (width, height) = (layout.Size.Width, layout.Size.Height);
        Backdrop(canvas, new SKPoint(layout.Hero.X, layout.Hero.Foot - layout.Hero.Height * 0.45f), MathF.Max(width, height));
        Stand(canvas, Cloud, new Figure(width * 0.92f, height * 0.42f, MathF.Min(70, height * 0.3f)));
        Stand(canvas, Cloud, new Figure(width * 0.45f, height * 0.66f, MathF.Min(50, height * 0.22f)));
        var hills = art[Hills].CullRect;
        float hillHeight = MathF.Min(width / 4, height * 0.6f), hillWidth = hillHeight * hills.Width / hills.Height;
        for (float x = hillWidth / 2; x - hillWidth / 2 < width; x += hillWidth * 0.9f)
            Stand(canvas, Hills, new Figure(x, layout.Horizon + hillHeight * 0.25f, hillHeight));
        Fill(canvas, GroundOf(title), new SKRect(-30, layout.Horizon - 6, width + 30, height + 24));
    }

    private void Tile(SKCanvas canvas, SKRoundRect shape, Figure hero)
    {
        canvas.Save();
        canvas.ClipRoundRect(shape, antialias: true);
        Backdrop(canvas, new SKPoint(hero.X, 70), 130);
        Stand(canvas, title.Hero, hero, hasHalo: true);
        using var rim = Pen(SKColors.White.WithAlpha(0xB0), 10);
        canvas.DrawRoundRect(shape, rim);
        canvas.Restore();
        using var outline = Pen(title.Outline, 4);
        canvas.DrawRoundRect(shape, outline);
    }

    /// <summary>A glow with rays around a point.</summary>
    private void Backdrop(SKCanvas canvas, SKPoint centre, float reach)
    {
        using var glow = SKShader.CreateRadialGradient(centre, reach * 0.7f, [title.Glow, title.Sky], SKShaderTileMode.Clamp);
        using var sky = new SKPaint { Shader = glow };
        canvas.DrawPaint(sky);
        using var ray = Pen(SKColors.White.WithAlpha(0x28));
        var disc = SKRect.Create(centre.X - 2 * reach, centre.Y - 2 * reach, 4 * reach, 4 * reach);
        for (int i = 0; i < RayCount; i++)
            canvas.DrawArc(disc, 360f / RayCount * i, 180f / RayCount, useCenter: true, ray);
    }

    private void Stand(SKCanvas canvas, string name, Figure place, bool hasHalo = false)
    {
        var frame = art[name].CullRect;
        float width = place.Height * frame.Width / frame.Height, blur = place.Height / 40;
        using var filter = SKImageFilter.CreateDropShadow(0, 0, blur, blur, SKColors.White);
        using var halo = new SKPaint { ImageFilter = filter };
        canvas.SaveLayer(hasHalo ? halo : null);
        Fill(canvas, name, SKRect.Create(place.X - width / 2, place.Foot - place.Height, width, place.Height));
        canvas.Restore();
    }

    private void Fill(SKCanvas canvas, string name, SKRect box)
    {
        var frame = art[name].CullRect;
        canvas.DrawPicture(art[name], SKMatrix.CreateScaleTranslation(box.Width / frame.Width, box.Height / frame.Height, box.Left, box.Top));
    }

    /// <summary>The title in thick letters; each word has its own line unless the box is flat.</summary>
    private void Logo(SKCanvas canvas, SKRect box)
    {
        const float Measured = 100, LineHeight = 0.92f;
        string[] lines = box.Width > 4 * box.Height ? [title.Name] : title.Name.Split(' ');
        using var font = new SKFont(art.Font, Measured);
        font.Size = MathF.Min(Measured * box.Width * 0.94f / lines.Max(line => font.MeasureText(line)), box.Height / lines.Length / LineHeight);
        float size = font.Size;
        canvas.Save();
        canvas.RotateDegrees(-3, box.MidX, box.MidY);
        foreach (var (index, line) in lines.Index())
        {
            float baseline = box.MidY + (index - (lines.Length - 1) / 2f) * size * LineHeight + size * 0.33f;
            using var letters = font.GetTextPath(line, new SKPoint(box.MidX - font.MeasureText(line) / 2, baseline));
            using var shade = SKShader.CreateLinearGradient(
                new(0, baseline - size * 0.7f), new(0, baseline), [SKColors.White, title.Letters], SKShaderTileMode.Clamp);
            using SKPaint shadow = Pen(s_shadow, size * 0.34f), white = Pen(SKColors.White, size * 0.34f), outline = Pen(title.Outline, size * 0.22f),
                face = new() { Shader = shade, IsAntialias = true };
            foreach (var (pen, drop) in new[] { (shadow, 0.12f), (white, 0.03f), (outline, 0.06f), (outline, 0), (face, 0) })
            {
                canvas.Translate(0, drop * size);
                canvas.DrawPath(letters, pen);
                canvas.Translate(0, -drop * size);
            }
        }
        canvas.Restore();
    }

    private void SampleTag(SKCanvas canvas, SKPoint centre, float letterSize)
    {
        const string Word = "Sample";
        using var font = new SKFont(art.Font, letterSize);
        float width = font.MeasureText(Word) + letterSize * 1.2f, height = letterSize * 1.45f;
        using SKPaint plate = Pen(title.Outline), rim = Pen(SKColors.White, 1.5f), letters = Pen(SKColors.White);
        var box = SKRect.Create(centre.X - width / 2, centre.Y - height / 2, width, height);
        canvas.DrawRoundRect(box, height / 2, height / 2, plate);
        canvas.DrawRoundRect(box, height / 2, height / 2, rim);
        canvas.DrawText(Word, centre.X, centre.Y + letterSize * 0.33f, SKTextAlign.Center, font, letters);
    }
}
