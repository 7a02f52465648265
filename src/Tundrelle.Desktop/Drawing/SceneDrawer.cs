using System.Numerics;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using ScreenRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Draws all that shows in a scene.</summary>
sealed class SceneDrawer(QuadBatch batch, PictureDrawer pictures, LabelDrawer labels, EffectDrawer effects, PicturePages pages)
{
    private const float CanvasUnit = 1 / Sprite.UnitsPerScene;
    private readonly SceneList _scene = new();
    private PagePlace _white;

    public void Draw(World world, int width, int height)
    {
        pages.NextFrame();
        batch.Begin(width, height);
        float scale = height / 10f;
        var view = new Matrix3x2(scale, 0, 0, -scale, width / 2f, height / 2f);
        Mask? mask = null;
        foreach (ref readonly var drawn in _scene.Collect(world.Root))
        {
            if (drawn.Mask != mask)
            {
                mask = drawn.Mask;
                batch.Clip(mask is null ? null : Bounds(mask.Object, view));
            }
            Draw(drawn, view, height / 1136f);
        }
    }

    private void Draw(in Drawn drawn, in Matrix3x2 view, float usualScale)
    {
        var visual = drawn.Visual;
        float alpha = visual.Color.A * drawn.Alpha;
        if (alpha <= 0)
            return;
        var place = visual.Object.WorldMatrix * view;
        uint color = visual.Color.WithAlpha(alpha).ToPixel();
        if (visual.IsAdditive)
            color = Colors.Additive(color);
        switch (visual)
        {
            case Sprite { Picture: { } picture } sprite:
                var size = sprite.ShownSize;
                Draw(new PictureShape(picture, -picture.Pivot * size, size, CanvasUnit, sprite.FlipX, sprite.FlipY), sprite, null, place, color, alpha);
                break;
            case Image { Object.Rect: { } box, Picture: { } picture } image:
                Draw(Shape(image, picture, box), image, image, place, color, alpha);
                break;
            case ParticleEmitter { Picture: { } picture } emitter:
                effects.Draw(emitter, picture, view, drawn.Alpha);
                break;
            case Trail trail:
                effects.Draw(trail, view, drawn.Alpha);
                break;
            case Image { Object.Rect: { } box }:
                DrawPlain(box, place, color);
                break;
            case Label { Object.Rect: { } box } label:
                labels.Draw(label, place, box.Min, box.Size, usualScale, color);
                break;
            case Label label:
                labels.Draw(label, Matrix3x2.CreateScale(CanvasUnit) * place, Vector2.Zero, Vector2.Zero, usualScale, color);
                break;
        }
    }

    /// <summary>Draws a picture with what lies over it: the grey copy of one that loses its colour, and its flash.</summary>
    private void Draw(in PictureShape shape, Visual visual, Image? image, in Matrix3x2 place, uint color, float alpha)
    {
        if (visual.Greyness < 1)
            Draw(shape, image, place, color, PixelLook.Plain);
        if (visual.Greyness > 0)
            Draw(shape, image, place, visual.Color.WithAlpha(alpha * visual.Greyness).ToPixel(), PixelLook.Grey);
        if (visual.Flash.A > 0)
            Draw(shape, image, place, visual.Flash.WithAlpha(visual.Flash.A * alpha).ToPixel(), PixelLook.Silhouette);
    }

    private void Draw(in PictureShape shape, Image? image, in Matrix3x2 place, uint color, PixelLook look)
    {
        switch (image?.Kind)
        {
            case ImageKind.Filled when image.FillDirection == FillDirection.Clockwise:
                pictures.DrawRound(shape, image.Fill, place, color, look);
                break;
            case ImageKind.Filled:
                pictures.Draw(shape, place, color, look, PictureDrawer.Filled(shape.Min, shape.Size, image.Fill, image.FillDirection));
                break;
            case ImageKind.Tiled:
                pictures.DrawTiled(shape, place, color, look);
                break;
            default:
                pictures.Draw(shape, place, color, look);
                break;
        }
    }

    private static PictureShape Shape(Image image, Picture picture, Rectangle box)
    {
        var (min, size) = (box.Min, box.Size);
        if (image.KeepShape)
        {
            var kept = picture.Size * Math.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
            (min, size) = (min + (size - kept) / 2, kept);
        }
        return new PictureShape(picture, min, size, 1, image.FlipX, image.FlipY);
    }

    private void DrawPlain(Rectangle box, in Matrix3x2 place, uint color)
    {
        if (!_white.IsValid)
        {
            byte[] white = new byte[4 * 4 * 4];
            Array.Fill(white, byte.MaxValue);
            _white = pages.Add(4, 4, white);
        }
        var inside = _white.Part;
        float x = (inside.Left + inside.Right) / 2, y = (inside.Top + inside.Bottom) / 2;
        batch.Draw(pages.Use(_white), place, new Box(box.Min.X, box.Max.Y, box.Max.X, box.Min.Y), new Box(x, y, x, y), color);
    }

    private static ScreenRectangle Bounds(SceneObject masked, in Matrix3x2 view)
    {
        var place = masked.WorldMatrix * view;
        var (min, max) = masked.Rect is { } box ? (box.Min, box.Max) : (Vector2.Zero, Vector2.Zero);
        var a = Vector2.Transform(min, place);
        var b = Vector2.Transform(max, place);
        var least = Vector2.Round(Vector2.Min(a, b));
        var most = Vector2.Round(Vector2.Max(a, b));
        return new ScreenRectangle((int)least.X, (int)least.Y, (int)(most.X - least.X), (int)(most.Y - least.Y));
    }
}
