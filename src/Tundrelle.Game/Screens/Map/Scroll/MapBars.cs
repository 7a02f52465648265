using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>
/// Knows what the bars around the map cover: the boxes below its object. They are notes of places and sizes, so that the map can choose its
/// place while the bars themselves are still sliding in.
/// </summary>
public sealed class MapBars : Component
{
    /// <summary>Half of what a level's number takes, and its middle above that of the button.</summary>
    private static readonly Vector2 s_number = new(26, 14), s_numberPlace = new(0, 7);

    /// <summary>Half of what the face of a button takes.</summary>
    private static readonly Vector2 s_face = new(44, 46);

    /// <summary>Is the number of a level covered, while some of its button shows?</summary>
    /// <param name="place">The middle of the button, from the middle of the window's lower edge.</param>
    /// <param name="scale">That of the button.</param>
    public bool CutNumber(Vector2 place, float scale)
    {
        // Scrolling must not allocate, so no enumerator.
        for (int i = 0; i < Object.Children.Count; i++)
        {
            var (min, max) = Covered(i);
            if (Overlap(place + s_numberPlace * scale, s_number * scale) && !Hides(place, s_face * scale))
                return true;

            bool Overlap(Vector2 middle, Vector2 half)
                => middle.X + half.X > min.X && middle.X - half.X < max.X && middle.Y + half.Y > min.Y && middle.Y - half.Y < max.Y;

            bool Hides(Vector2 middle, Vector2 half)
                => middle.X - half.X >= min.X && middle.X + half.X <= max.X && middle.Y - half.Y >= min.Y && middle.Y + half.Y <= max.Y;
        }
        return false;
    }

    private (Vector2 Min, Vector2 Max) Covered(int index)
    {
        var bar = Object.Children[index];
        var origin = bar.LocalPosition.AsVector2() - new Vector2(0, Object.Rect!.Min.Y);
        return (origin + bar.Rect!.Min, origin + bar.Rect.Max);
    }
}
