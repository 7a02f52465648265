/*
 * Turns each item of a world's draw order into quads for the batch. The public Draw sets up the
 * view and the clip, then the private one picks a way to draw by the kind of visual. Sprites,
 * images with a picture and the parts of skeletons and groups go through DrawWithEffects, which
 * layers up to three copies, and DrawOnce, which chooses how a copy is filled. Plain shapes and
 * images without a picture stretch a white spot from a picture page. The batch is only filled
 * here; nothing calls its End or Show.
 */
using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using ScreenRectangle = Microsoft.Xna.Framework.Rectangle;
using Texture2D = Microsoft.Xna.Framework.Graphics.Texture2D;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Draws all visuals of a scene.</summary>
internal sealed class SceneDrawer(QuadBatch batch, PictureDrawer pictures, LabelDrawer labels, EffectDrawer effects, LineDrawer lines, PicturePages pages)
{
    private const float CanvasUnit = 1 / Sprite.UnitsPerScene;
    private PagePlace _white;

    /// <summary>Draws a world's view; letterbox bars stay empty.</summary>
    /// <param name="isAgain">The same frame was drawn before, when pictures were missing.</param>
    public void Draw(World world, bool isAgain = false)
    {
        labels.IsAgain = isAgain;
        var window = world.View.WindowSize;
        var corner = world.View.Corner;
        // The bars are equal on opposite sides: a corner of (100, 0) in a window of 800 by 600
        // leaves x from 100 to 700.
        var area = Whole(corner, window - corner);
        float scale = world.View.PixelsPerUnit;
        // World units to pixels, with the origin in the window's middle and y turned to run down.
        // At scale 100 in 800 by 600, the point (1, 1) lands on (500, 200).
        var view = new Matrix3x2(scale, 0, 0, -scale, window.X / 2, window.Y / 2);
        float canvasScale = Canvas.ScaleFor(world.View.Size);
        pages.NextFrame();
        batch.Begin((int)window.X, (int)window.Y);
        // Must follow Begin, which resets the clip to the whole window.
        batch.Clip(area);
        // Negative means no clip area, which matches the clip just set.
        int clip = -1;
        foreach (ref readonly var item in world.DrawOrder.Read())
        {
            if (item.Clip != clip)
            {
                clip = item.Clip;
                // The batch itself limits a clip only to the window, so without this intersection
                // clipped items could spill into the bars.
                batch.Clip(clip < 0 ? area : ScreenRectangle.Intersect(area, Seen(world.DrawOrder.Clips[clip], view)));
            }
            Draw(item, view, canvasScale);
        }
    }

    private void Draw(in DrawItem item, in Matrix3x2 view, float canvasScale)
    {
        var visual = item.Visual;
        float alpha = visual.Color.A * item.Opacity;
        if (alpha <= 0)
            return;
        var place = visual.Object.WorldMatrix * view;
        var tint = visual.Color.WithAlpha(alpha);
        uint color = visual.PixelOf(tint);
        switch (visual)
        {
            case Sprite { Picture: { } picture } sprite:
                var size = sprite.ShownSize;
                // The rotation stands on the left, so it applies first, in the sprite's own units
                // and around its offset.
                if (sprite.Tilt != 0)
                    place = Matrix3x2.CreateRotation(float.DegreesToRadians(sprite.Tilt), sprite.Offset) * place;
                DrawWithEffects(new PictureShape(picture, sprite.Offset - picture.Pivot * size, size, CanvasUnit, sprite.FlipX, sprite.FlipY), sprite, null, place, tint, WindowOf(sprite));
                break;
            case Image { Object.Rect: { } box, Picture: { } picture } image:
                DrawWithEffects(Shape(image, picture, box), image, image, place, tint);
                break;
            // Emitters and trails are given the view instead of the place, so the object's own
            // matrix is not applied here.
            case ParticleEmitter { Picture: { } picture } emitter:
                effects.Draw(emitter, picture, view, item.Opacity);
                break;
            case Skeleton skeleton:
                DrawParts(skeleton.Pictures, skeleton, place, item.Opacity);
                break;
            case PictureGroup group:
                DrawParts(group.Pictures, group, place, alpha);
                break;
            case SmoothLine line:
                lines.Draw(line, place, color);
                break;
            case PlainShape shape:
                DrawPlain(shape, place, color);
                break;
            case Trail trail:
                effects.Draw(trail, view, item.Opacity);
                break;
            // Only images without a picture get this far; they fill their box with the plain
            // colour.
            case Image { Object.Rect: { } box }:
                DrawPlain(box, place, color);
                break;
            case Label { Object.Rect: { } box } label:
                labels.Draw(label, place, box.Min, box.Size, canvasScale, color);
                break;
            // Without a rectangle, the label is laid out from its object's origin with no size,
            // and scaled from canvas units to scene units.
            case Label label:
                labels.Draw(label, Matrix3x2.CreateScale(CanvasUnit) * place, Vector2.Zero, Vector2.Zero, canvasScale, color);
                break;
        }
    }

    /// <summary>Draws a picture with the greyscale copy and the flash that lie over it.</summary>
    /// <param name="window">Only what lies inside it shows.</param>
    private void DrawWithEffects(in PictureShape shape, Visual visual, Image? image, in Matrix3x2 place, Tint tint, Box? window = null)
    {
        // Tested once for all the copies below, which share one shape and place.
        if (pictures.Culls(shape, place))
            return;
        // A greyness of 0.25 draws the plain copy, then a grey one over it at a quarter of the
        // tint's alpha. At 1 the grey copy stands alone.
        if (visual.Greyness < 1)
            DrawOnce(shape, image, place, visual.PixelOf(tint), PixelLook.Plain, window);
        if (visual.Greyness > 0)
            DrawOnce(shape, image, place, tint.WithAlpha(tint.A * visual.Greyness).ToPixel(), PixelLook.Grey, window);
        // Scaled by the tint's alpha so that the flash fades with its visual: 0.5 on a half
        // transparent one gives 0.25.
        if (visual.Flash.A > 0)
            DrawOnce(shape, image, place, visual.Flash.WithAlpha(visual.Flash.A * tint.A).ToPixel(), PixelLook.Silhouette, window);
    }

    private void DrawOnce(in PictureShape shape, Image? image, in Matrix3x2 place, uint color, PixelLook look, Box? window)
    {
        // Sprites and parts come without an image and so reach the default, the one case that
        // heeds the window.
        switch (image?.Kind)
        {
            // Must stand before the general Filled case, which matches this direction too.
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
                pictures.Draw(shape, place, color, look, window);
                break;
        }
    }

    /// <summary>
    /// One finite limit is enough to make a window; its other sides stay infinite. Null spares the
    /// picture any cutting.
    /// </summary>
    private static Box? WindowOf(Sprite sprite) => float.IsInfinity(sprite.Floor) && float.IsInfinity(sprite.Ceiling)
        ? null
        : new Box(float.NegativeInfinity, sprite.Ceiling, float.PositiveInfinity, sprite.Floor);

    private static PictureShape Shape(Image image, Picture picture, Rectangle box)
    {
        var (min, size) = (box.Min, box.Size);
        if (image.KeepShape)
        {
            // The smaller ratio fits the picture inside the box, and the rest is split evenly. A
            // picture of 100 by 50 in a box of 200 by 200 becomes 200 by 100, moved in by 50 in y.
            var kept = picture.Size * Math.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
            (min, size) = (min + (size - kept) / 2, kept);
        }
        return new PictureShape(picture, min, size, 1, image.FlipX, image.FlipY);
    }

    private void DrawParts(ReadOnlySpan<PlacedPicture> parts, Visual visual, in Matrix3x2 place, float opacity)
    {
        foreach (ref readonly var part in parts)
        {
            var picture = part.Picture;
            // Puts the pivot on the part's own origin, about which part.Place then turns and moves
            // it.
            var shape = new PictureShape(picture, -picture.Pivot * picture.Size, picture.Size, 1, false, false);
            DrawWithEffects(shape, visual, null, part.Place * place, part.Color.WithAlpha(part.Color.A * opacity));
        }
    }

    /// <summary>
    /// World y runs up, so the box's top is Max.Y.
    /// </summary>
    private void DrawPlain(Rectangle box, in Matrix3x2 place, uint color)
        => batch.Draw(UseWhite(out var part), place, new Box(box.Min.X, box.Max.Y, box.Max.X, box.Min.Y), part, color);

    private void DrawPlain(PlainShape shape, in Matrix3x2 place, uint color)
    {
        var texture = UseWhite(out var part);
        foreach (var (a, b, c, d) in shape.Quads)
            batch.Draw(texture, Vector2.Transform(a, place), Vector2.Transform(b, place), Vector2.Transform(c, place), Vector2.Transform(d, place), part, color);
    }

    /// <param name="part">A white pixel of the texture.</param>
    private Texture2D UseWhite(out Box part)
    {
        // The white square is added on first use, and again whenever its place is no longer valid.
        if (!_white.IsValid)
        {
            byte[] white = new byte[4 * 4 * 4];
            Array.Fill(white, byte.MaxValue);
            _white = pages.Add(4, 4, white);
        }
        // A box of no size at the centre gives all corners the same texture place, away from the
        // edges, where filtering could mix in neighbouring pixels.
        var inside = _white.Part;
        float x = (inside.Left + inside.Right) / 2, y = (inside.Top + inside.Bottom) / 2;
        part = new Box(x, y, x, y);
        return pages.Use(_white);
    }

    /// <summary>
    /// The view flips y, so the upper left pixel comes from Min.X and Max.Y; otherwise the height
    /// would be negative.
    /// </summary>
    private static ScreenRectangle Seen(in ClipArea area, in Matrix3x2 view) =>
        Whole(Vector2.Transform(new Vector2(area.Min.X, area.Max.Y), view), Vector2.Transform(new Vector2(area.Max.X, area.Min.Y), view));

    private static ScreenRectangle Whole(Vector2 least, Vector2 most)
    {
        (least, most) = (Vector2.Round(least), Vector2.Round(most));
        // The corners are rounded before the size is taken, so areas that share an edge meet
        // without a gap: 10.4 to 20.6 becomes 10 to 21, a width of 11.
        return new ScreenRectangle((int)least.X, (int)least.Y, (int)(most.X - least.X), (int)(most.Y - least.Y));
    }
}
