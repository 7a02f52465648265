/*
 * Walks the world's draw order and gathers, without repeats, the pictures whose bounds overlap the
 * view, a rectangle centred on the world's origin. Each kind of visual supplies its boxes and
 * matrices; Add turns each box upright through QuadBatch.Bounds and tests it. Clip areas are not
 * consulted, so the result can hold a picture that a clip hides.
 */
using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Finds the pictures that a window needs to show a world.</summary>
internal static class PicturesInView
{
    public static IReadOnlyCollection<Picture> Of(World world)
    {
        var found = new HashSet<Picture>();
        var view = new Vector2(world.View.HalfWidth, world.View.HalfHeight);
        foreach (ref readonly var item in world.DrawOrder.Read())
        {
            // Fully transparent visuals show nothing, so their pictures are not asked for.
            if (item.Visual.Color.A * item.Opacity == 0)
                continue;
            var place = item.Visual.Object.WorldMatrix;
            switch (item.Visual)
            {
                case Sprite { Picture: { } picture } sprite:
                    Add(picture, place, sprite.Offset - picture.Pivot * sprite.ShownSize, sprite.ShownSize);
                    break;
                case Image { Object.Rect: { } box, Picture: { } picture }:
                    Add(picture, place, box.Min, box.Size);
                    break;
                case Skeleton skeleton:
                    AddParts(skeleton.Pictures, place);
                    break;
                case PictureGroup group:
                    AddParts(group.Pictures, place);
                    break;
            }
        }
        return found;

        void AddParts(ReadOnlySpan<PlacedPicture> parts, in Matrix3x2 place)
        {
            foreach (ref readonly var part in parts)
                Add(part.Picture, part.Place * place, -part.Picture.Pivot * part.Picture.Size, part.Picture.Size);
        }

        void Add(Picture picture, in Matrix3x2 place, Vector2 min, Vector2 size)
        {
            // A box that merely meets an edge is out: with a half width of 5, one from x 5 to 7
            // fails least.X < view.X.
            var (least, most) = QuadBatch.Bounds(place, min, size);
            if (most.X > -view.X && least.X < view.X && most.Y > -view.Y && least.Y < view.Y)
                found.Add(picture);
        }
    }
}
