using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Grid;

/// <summary>Still copies of the visuals of a <see cref="Preview"/>. Particles and trails have none.</summary>
internal static class VisualCopies
{
    /// <summary>Adds the copy to another scene, as a child of <paramref name="parent"/>.</summary>
    public static void Copy(DrawItem item, SceneObject parent, int order)
    {
        var original = item.Visual;
        var place = original.Object.WorldMatrix;
        var copy = new SceneObject(parent.World, original.Object.Name, parent);
        Visual visual;
        if (original is Label label)
        {
            (visual, place) = (CopyText(label, copy), PlaceOf(label));
        }
        else if (original is Sprite { Size: not null } sliced)
        {
            var sprite = copy.Add<Sprite>();
            (sprite.Picture, sprite.Size, sprite.Offset) = (sliced.Picture, sliced.ShownSize, sliced.Offset);
            (sprite.FlipX, sprite.FlipY, sprite.Color) = (sliced.FlipX, sliced.FlipY, sliced.Color.WithAlpha(sliced.Alpha * item.Opacity));
            visual = sprite;
        }
        else
        {
            var group = copy.Add<PictureGroup>();
            (group.Pictures, place) = (PicturesOf(item), Matrix3x2.Identity);
            visual = group;
        }
        (visual.SortingOrder, visual.IsAdditive, visual.Greyness) = (order, original.IsAdditive, original.Greyness);
        float width = MathF.Sqrt(place.M11 * place.M11 + place.M12 * place.M12);
        copy.LocalPosition = new Vector3(place.Translation, 0);
        copy.LocalAngle = float.RadiansToDegrees(MathF.Atan2(place.M12, place.M11));
        copy.LocalScale = new Vector3(width, width > 0 ? place.GetDeterminant() / width : 0, 1);
    }

    /// <summary>The pictures that a visual draws, placed in its scene. Sliced pictures are stretched.</summary>
    public static PlacedPicture[] PicturesOf(DrawItem item)
    {
        var parts = item.Visual switch
        {
            Sprite { Picture: { } picture } sprite =>
                [new(picture, Fit(sprite, sprite.ShownSize, sprite.Offset) * Matrix3x2.CreateRotation(float.DegreesToRadians(sprite.Tilt), sprite.Offset), sprite.Color)],
            Image { Picture: { } picture, Object.Rect: { } box } image => [new(picture, Fit(image, box.Size, box.Min + picture.Pivot * box.Size), image.Color)],
            Skeleton skeleton => skeleton.Pictures.ToArray(),
            PictureGroup group => group.Pictures,
            _ => [],
        };
        var place = item.Visual.Object.WorldMatrix;
        return Array.ConvertAll(parts, part => new PlacedPicture(part.Picture, part.Place * place, part.Color.WithAlpha(part.Color.A * item.Opacity)));
    }

    /// <param name="toIcon">From the label's scene to the square of an icon.</param>
    public static IconText TextOf(Label label, Matrix3x2 toIcon)
    {
        var place = PlaceOf(label) * toIcon;
        var (ink, tint) = (label.Style.Bottom, label.Color);
        float size = label.LetterSize / Sprite.UnitsPerScene * MathF.Sqrt(Math.Abs(place.GetDeterminant()));
        return new(label.Text, place.Translation, size, new(ink.R * tint.R, ink.G * tint.G, ink.B * tint.B, 1), label.Style.Outline);
    }

    private static Matrix3x2 Fit(PictureVisual visual, Vector2 size, Vector2 pivot)
    {
        var picture = visual.Picture!;
        var flip = Matrix3x2.CreateScale(visual.FlipX ? -1 : 1, visual.FlipY ? -1 : 1, (new Vector2(0.5f) - picture.Pivot) * picture.Size);
        return flip * Matrix3x2.CreateScale(size / picture.Size) * Matrix3x2.CreateTranslation(pivot);
    }

    /// <summary>Where a label without a box would show the same text.</summary>
    private static Matrix3x2 PlaceOf(Label label) => label.Object.Rect is { } box
        ? Matrix3x2.CreateScale(Sprite.UnitsPerScene) * Matrix3x2.CreateTranslation(box.Min + box.Size / 2) * label.Object.WorldMatrix
        : label.Object.WorldMatrix;

    private static Label CopyText(Label label, SceneObject copy)
    {
        var text = copy.Add<Label>();
        (text.Text, text.Style, text.LetterSize, text.Color, text.IsNumber) = (label.Text, label.Style, label.LetterSize, label.Color, label.IsNumber);
        return text;
    }
}
