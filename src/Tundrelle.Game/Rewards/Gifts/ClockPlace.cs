using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Scroll;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>Where the time of a gift stands on the map: near its box, but not in front of a level or the player.</summary>
internal static class ClockPlace
{
    /// <summary>In an upright window, the side buttons begin this far from the middle of the map.</summary>
    private const float RoadEdge = 274;

    /// <summary>Half the size of the clock, a level with its stars and medal, and the player's frame.</summary>
    private static readonly Vector2 s_clock = new(72, 20), s_level = new(70, 60), s_frame = new(48, 52);

    /// <summary>Above the box, higher, and beside it; from the middle of a level's button in the right half, mirrored in the left one.</summary>
    private static readonly Vector2[] s_places = [new(0, 166), new(0, 198), new(-130, 88)];

    /// <summary>The middle of the clock on the page, for the box that stands on a level.</summary>
    public static Vector2 At(EpisodeScrollManager scroll, int level)
    {
        var button = scroll.PlaceOf(level);
        List<(Vector2 Place, Vector2 Half)> taken =
            [.. Enumerable.Range(level - 3, 7).Where(other => scroll.ButtonOf(other) is not null).Select(other => (scroll.PlaceOf(other), s_level))];
        if (scroll.ButtonOf(UserProfile.lastUnlokedLevel) is not null)
            taken.Add((EpisodeFrameCurve.PlaceAt(scroll, UserProfile.lastUnlokedLevel), s_frame));
        var places = Array.ConvertAll(s_places, OnRoad);
        return places.FirstOrDefault(place => taken.TrueForAll(other => !Covers(place, other.Place, other.Half)), places[0]);

        Vector2 OnRoad(Vector2 place)
        {
            float most = RoadEdge - s_clock.X;
            return new(Math.Clamp(button.X + (button.X < 0 ? -place.X : place.X), -most, most), button.Y + place.Y);
        }
    }

    private static bool Covers(Vector2 clock, Vector2 other, Vector2 half)
        => Math.Abs(clock.X - other.X) < s_clock.X + half.X && Math.Abs(clock.Y - other.Y) < s_clock.Y + half.Y;
}
