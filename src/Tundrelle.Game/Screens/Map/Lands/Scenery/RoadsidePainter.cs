using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>Lines a land's path with the small things of its look: lanterns, flags, pumpkins.</summary>
internal static class RoadsidePainter
{
    private const float Spacing = 88;
    private const float DistanceFromPath = 76;
    private const float Height = 54;

    /// <summary>How far from its middle an island still carries them.</summary>
    private const float IslandReach = 165;

    private static readonly Vector2 s_body = new(10, Height);

    public static void Paint(LandScenery scenery, PagePath path)
    {
        var land = scenery.Land;
        if (land.Look.Roadside.Length == 0)
            return;
        float scale = Height / Collage.Find(scenery.Pictures, land.Look.Roadside).Size.Y;
        int firstSlot = land.Block * UserProfile.EpisodeTotalLevels;
        float end = path.DistanceTo(firstSlot + UserProfile.EpisodeTotalLevels - 1);
        for (float distance = path.DistanceTo(firstSlot); distance < end; distance += Spacing)
        {
            var (place, direction) = path.At(distance);
            var middle = place - new Vector2(0, land.Block * Land.Height);
            foreach (float side in (ReadOnlySpan<float>)[-DistanceFromPath, DistanceFromPath])
            {
                var foot = middle + side * new Vector2(-direction.Y, direction.X);
                if (!IsOnTop(land, foot) || !scenery.KeepOut.Allows(foot, s_body))
                    continue;
                scenery.Props.AddFixed(land.Look.Roadside, foot, scale);
                scenery.KeepOut.KeepVisible(foot + new Vector2(0, Height / 2), Height / 2);
            }
        }
    }

    private static bool IsOnTop(Land land, Vector2 foot)
    {
        int index = Array.FindLastIndex(land.Terraces, terrace => terrace.Edge + 24 < foot.Y);
        return index >= 0 && (land.Terraces[index].Island is { } middle
            ? Math.Abs(foot.X - middle) < IslandReach && foot.Y < land.Terraces[index].Edge + 210
            : foot.Y < land.BackOf(index) - 24);
    }
}
