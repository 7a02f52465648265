namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>Paints what lies over a land's path and cliffs, and keeps the props away from it.</summary>
internal static class CrossingPainter
{
    private const float FallScale = 1.1f;

    private const float SeamSpacing = 26;
    private const float PathRadius = 40;
    private const float ButtonRadius = 62;

    public static void Paint(LandScenery scenery, PagePath path)
    {
        var (land, keepOut) = (scenery.Land, scenery.KeepOut);
        PaintSeams(scenery, path);
        foreach (var (index, terrace) in land.Terraces.Index())
        {
            foreach (float x in terrace.Falls)
                PaintFall(scenery, land.SyrupOf(index), new Vector2(x, terrace.Edge));
            foreach (var level in terrace.Levels)
                keepOut.KeepVisible(level, ButtonRadius);
        }
        foreach (var terrace in land.Terraces.Skip(1))
        {
            scenery.Crossings.Add(land.OfItsGround("stairs"), new Vector2(terrace.Stairs, terrace.Edge + 6), new Vector2(1, 1.1f));
            keepOut.KeepVisible(new Vector2(terrace.Stairs, terrace.Edge - 45), 66);
        }
        foreach (float x in (ReadOnlySpan<float>)[-85, 0, 85])
        {
            keepOut.KeepVisible(land.GatePlace + new Vector2(x, 20), 55);
            keepOut.KeepFree(land.GatePlace + new Vector2(x, 130), 75);
        }
        if (land.Block == 0)
            PaintBridge(scenery, land, 0);
        if (scenery.Next is not { } next)
            return;
        PaintBridge(scenery, next, Land.Height);
        var plinth = next.PlinthPlace + new Vector2(0, Land.Height);
        scenery.Crossings.Add("plinth_foam", plinth, 0.85f); // it stands in a lake
        scenery.Crossings.Add("plinth", plinth, 0.85f);
        keepOut.KeepVisible(plinth, 80);
    }

    private static void PaintFall(LandScenery scenery, string syrup, Vector2 lip)
    {
        scenery.Crossings.Add($"fall_{syrup}", lip + new Vector2(0, 8), FallScale);
        scenery.Falls.Add(lip);
        scenery.KeepOut.KeepVisible(lip - new Vector2(0, 55), 52);
    }

    private static void PaintBridge(LandScenery scenery, Land land, float border)
    {
        var head = new Vector2(land.Terraces[0].Stairs, border + land.Terraces[0].Edge);
        scenery.Crossings.Add("bridge", head, new Vector2(1, 1.25f));
        scenery.KeepOut.KeepVisible(head - new Vector2(0, 170), 70);
    }

    /// <summary>Paints the joints of the paving, from the land's bridge to the next.</summary>
    private static void PaintSeams(LandScenery scenery, PagePath path)
    {
        var land = scenery.Land;
        var origin = new Vector2(0, land.Block * Land.Height);
        float bottom = land.Block == 0 ? float.MinValue : land.Terraces[0].Edge;
        int slots = Profile.UserProfile.EpisodeTotalLevels;
        for (float distance = land.Block == 0 ? 0 : path.DistanceTo(land.Block * slots - 1); distance < path.Length; distance += SeamSpacing)
        {
            var (place, direction) = path.At(distance);
            place -= origin;
            if (scenery.Next is not null && place.Y > Land.Height + Land.Shore)
                break;
            if (place.Y < bottom)
                continue;
            scenery.Crossings.Add(land.OfItsGround("path_seam"), new Matrix3x2(direction.X, direction.Y, -direction.Y, direction.X, place.X, place.Y));
            scenery.KeepOut.KeepVisible(place, PathRadius);
        }
    }
}
