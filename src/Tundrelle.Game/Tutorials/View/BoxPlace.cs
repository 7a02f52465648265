namespace Tundrelle.Game.Tutorials.View;

/// <summary>Finds the place of a speech box or a card.</summary>
internal static class BoxPlace
{
    private const float Grain = 10;
    private const float Margin = 8;

    /// <summary>
    /// Puts the box at the wanted place, or at the nearest one inside the window where it hides the least of the lit cells, and then
    /// of whatever else should stay free.
    /// </summary>
    public static void Move(SceneObject box, Vector2 wanted, Area window, IReadOnlyList<Area> lit, IReadOnlyList<Area> others)
    {
        var body = Area.Of(box.Parent!, box).Moved(-box.LocalPosition.AsVector2());
        var least = window.Min - body.Min;
        var most = Vector2.Max(least, window.Max - body.Max);
        var first = Vector2.Clamp(wanted, least, most);
        box.Rect!.AnchoredPosition = Hidden(first) == (0, 0) ? first : (
            from x in Steps(least.X, most.X).Append(first.X)
            from y in Steps(least.Y, most.Y).Append(first.Y)
            select new Vector2(x, y)).MinBy(place => (Hidden(place), Vector2.DistanceSquared(place, first)));

        (float OfLit, float OfAll) Hidden(Vector2 place)
        {
            var covered = body.Moved(place);
            return (lit.Sum(covered.Overlap), lit.Concat(others).Sum(covered.Grown(Margin).Overlap));
        }
    }

    private static IEnumerable<float> Steps(float from, float to)
        => Enumerable.Range(0, (int)((to - from) / Grain) + 1).Select(step => from + step * Grain).Append(to);
}
