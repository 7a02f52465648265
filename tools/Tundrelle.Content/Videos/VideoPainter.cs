using SkiaSharp;
using Tundrelle.Content.Art;

namespace Tundrelle.Content.Videos;

/// <summary>Draws the frames of a script and encodes them as an animated WebP file.</summary>
internal static class VideoPainter
{
    /// <summary>Increment when rendering changes: it invalidates cached videos.</summary>
    public const int Version = 2;

    private const int FramesPerSecond = 20;
    private const float Quality = 90;

    public static byte[] Encode(VideoScript script, IReadOnlyDictionary<string, Drawing> drawings)
        => Encode(script, drawings.ToDictionary(static entry => entry.Key, static entry => (BoxOf(entry.Value), ImageOf(entry.Value))));

    /// <param name="pictures">Each with the box that it fills around its pivot. They are disposed.</param>
    public static byte[] Encode(VideoScript script, Dictionary<string, (SKRect, SKImage)> pictures)
    {
        var bitmaps = Enumerable.Range(0, Math.Max(2, (int)MathF.Round(script.Seconds * FramesPerSecond)))
            .Select(frame => Paint(script, pictures, (float)frame / FramesPerSecond)).ToList();
        try
        {
            SKWebpEncoderFrame[] frames = [.. bitmaps.Select(static bitmap => new SKWebpEncoderFrame(bitmap, TimeSpan.FromSeconds(1.0 / FramesPerSecond)))];
            using var data = SKWebpEncoder.EncodeAnimated(frames, new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality));
            return data!.ToArray();
        }
        finally
        {
            bitmaps.ForEach(static bitmap => bitmap.Dispose());
            foreach (var (_, image) in pictures.Values)
                image.Dispose();
        }
    }

    private static SKRect BoxOf(Drawing drawing)
        => SKRect.Create(drawing.Offset.X - drawing.Pivot.X, drawing.Offset.Y - drawing.Pivot.Y, drawing.DrawnSize.X, drawing.DrawnSize.Y);

    private static SKImage ImageOf(Drawing drawing)
        => SKImage.FromPixelCopy(new SKImageInfo(drawing.Width, drawing.Height, SKColorType.Rgba8888, SKAlphaType.Premul), drawing.Pixels);

    private static SKBitmap Paint(VideoScript script, Dictionary<string, (SKRect, SKImage)> pictures, float time)
    {
        var bitmap = new SKBitmap(script.Width, script.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var gradient = SKShader.CreateLinearGradient(SKPoint.Empty, new SKPoint(0, script.Height), script.Backdrop, SKShaderTileMode.Clamp);
        using var backdrop = new SKPaint { Shader = gradient };
        canvas.DrawPaint(backdrop);
        canvas.Translate(script.Width / 2f, script.Height / 2f);
        foreach (var layer in script.Layers)
            Paint(canvas, layer, pictures, time, 1);
        return bitmap;
    }

    private static void Paint(SKCanvas canvas, VideoLayer layer, Dictionary<string, (SKRect, SKImage)> pictures, float time, float alpha)
    {
        if (time < layer.From || time >= layer.To)
            return;
        time -= layer.From;
        alpha *= Math.Clamp(layer.Alpha.At(time).X, 0, 1);
        if (alpha == 0)
            return;
        var (place, scale) = (layer.Place.At(time), layer.Scale.At(time));
        canvas.Save();
        // Scripts count y upwards and turn counter-clockwise, as templates do.
        canvas.Translate(place.X, -place.Y);
        canvas.RotateDegrees(-layer.Turn.At(time).X);
        canvas.Scale(scale.X, scale.Y);
        if (layer.Picture is not null)
        {
            var (box, image) = pictures[layer.Picture];
            using var tint = layer.Color is { } color ? SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate) : null;
            using var paint = new SKPaint { ColorF = new SKColorF(1, 1, 1, alpha), ColorFilter = tint };
            canvas.DrawImage(image, box, new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
        foreach (var child in layer.Children)
            Paint(canvas, child, pictures, time, alpha);
        canvas.Restore();
    }
}
