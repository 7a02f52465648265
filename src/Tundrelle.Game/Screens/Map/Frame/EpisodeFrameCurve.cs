using Tundrelle.Game.Screens.Map.Scroll;

namespace Tundrelle.Game.Screens.Map.Frame;

/// <summary>Where the player's frame stands at a level, and its way from one level to the next.</summary>
internal static class EpisodeFrameCurve
{
    /// <summary>From the middle of a button to the middle of the frame.</summary>
    public const float Reach = 108;

    private const float Clearance = 100;
    private const float HopHeight = 22;
    private const float HopLength = 75;

    /// <summary>Degrees from straight above, towards the middle of the map first.</summary>
    private static readonly float[] s_leans = [0, 40, -40, 75, -75];

    public static Vector2 DirectionOf(float lean) => new(-MathF.Sin(float.DegreesToRadians(lean)), MathF.Cos(float.DegreesToRadians(lean)));

    /// <summary>The middle of the frame that stands at a level.</summary>
    public static Vector2 PlaceAt(EpisodeScrollManager scroll, int level) => scroll.PlaceOf(level) + DirectionOf(LeanAt(scroll, level)) * Reach;

    /// <summary>The first lean at which the frame covers no other button, or else the one that covers least.</summary>
    public static float LeanAt(EpisodeScrollManager scroll, int level) => LeanAt(
        scroll.PlaceOf(level),
        [.. Enumerable.Range(level - 3, 7).Where(other => other != level && scroll.ButtonOf(other) is not null).Select(other => scroll.PlaceOf(other))]);

    /// <inheritdoc cref="LeanAt(EpisodeScrollManager, int)"/>
    public static float LeanAt(Vector2 place, Vector2[] others)
    {
        return s_leans.Select(lean => place.X > 0 ? lean : -lean).MaxBy(RoomAt);

        float RoomAt(float lean) => others.Select(other => Vector2.Distance(other, place + DirectionOf(lean) * Reach)).Append(Clearance).Min();
    }

    public static void Pose(SceneObject frame, Vector2 place, float lean)
    {
        frame.LocalPosition = new Vector3(place, 0);
        frame.Find("Content")!.LocalPosition = new Vector3(DirectionOf(lean) * Reach, 0);
        frame.FindBelow("user-tag")!.LocalAngle = lean;
    }

    /// <summary>Shows the rings around the level that is to be played next.</summary>
    public static void ShowMarker(SceneObject frame, bool isShown, bool isHard)
    {
        frame.Find("level_selected")!.Active = isShown && !isHard;
        frame.Find("level_selected_hard")!.Active = isShown && isHard;
    }

    /// <summary>Lets the frame hop from one level to another. Its marker is up to the caller.</summary>
    public static IEnumerator<Wait> Walk(SceneObject frame, ILevelRoad road, (float Level, float Lean) from, (float Level, float Lean) to, float seconds)
    {
        float length = road.PathLength(from.Level, to.Level);
        for (float time = 0; time < seconds; time += World.Current.Delta)
        {
            float t = time / seconds, share = t * t * (3 - 2 * t), level = float.Lerp(from.Level, to.Level, share);
            road.WalkedLevel = level;
            Pose(frame, road.PlaceOf(level) + new Vector2(0, HopAt(share, length)), float.Lerp(from.Lean, to.Lean, share));
            yield return Wait.NextFrame;
        }
        road.WalkedLevel = to.Level;
    }

    /// <summary>How high the frame hops at a share of a way of this length.</summary>
    private static float HopAt(float share, float length) => HopHeight * MathF.Abs(MathF.Sin(MathF.PI * share * MathF.Max(1, MathF.Round(length / HopLength))));
}
