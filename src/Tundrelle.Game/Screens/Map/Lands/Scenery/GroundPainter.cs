namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>Paints a land's terraces from the lowest up, with their rivers, and the lake at its upper border.</summary>
internal static class GroundPainter
{
    /// <summary>From the top of a cliff's picture to the mean height of its scalloped edge.</summary>
    private const float CliffHead = 60;

    /// <summary>The scallops of a cliff reach this far above and below its mean edge.</summary>
    private const float Scallop = 28;

    /// <summary>From the lip of a river's picture to the pool under the fall that feeds it.</summary>
    private const float RiverLength = 215;

    /// <summary>From the lip of a pond's picture to its far shore. Under a fall that shore is hidden.</summary>
    private const float PondLength = 295;

    /// <summary>This much ground shows between a pond that no fall feeds and the mean edge of the cliff behind it.</summary>
    private const float ShoreDepth = 46;

    /// <summary>How far a river reaches over the lip of its fall.</summary>
    private const float RiverEnd = 14;

    private const float LakeTop = -30;

    /// <summary>How far below the mean edge of a cliff a garland is tied.</summary>
    private const float GarlandDepth = 4;

    /// <summary>With x counted towards the side of the bridge.</summary>
    private static readonly (string Template, float X)[] s_lakeSwimmers = [("Boat", 265), ("Float", -400), ("Float", 720), ("Boat", -900), ("Boat", 1130)];

    public static void Paint(LandScenery scenery)
    {
        var land = scenery.Land;
        if (land.Block == 0)
        {
            scenery.Ground.AddBand("ground_snow", -400, -100, 0);
            PaintLake(scenery, land, 0);
        }
        for (int i = 0; i < land.Terraces.Length; i++)
        {
            if (land.Terraces[i].Island is { } middle)
                PaintIsland(scenery, i, middle);
            else
                PaintTerrace(scenery, i);
        }
        if (scenery.Next is { } next)
            PaintLake(scenery, next, Land.Height);
    }

    private static void PaintTerrace(LandScenery scenery, int index)
    {
        var (land, ground) = (scenery.Land, scenery.Ground);
        float edge = land.Terraces[index].Edge, back = land.BackOf(index), shift = scenery.RandomShift();
        bool isOpen = index == land.LandmarkTerrace;
        ground.AddBand($"ground_{land.PastelOf(index)}", edge - Scallop, isOpen ? back : back + Scallop + 4, scenery.RandomShift());
        for (float x = -Land.HalfWidth + scenery.RandomShift(); x < Land.HalfWidth; x += scenery.Chance.Range(420f, 760f))
        {
            var place = new Vector2(x, float.Lerp(edge, back, scenery.Chance.Range(0.45f, 0.8f)));
            ground.Add($"snow_patch_{scenery.Chance.Range(1, 3)}", place, scenery.Chance.Range(0.75f, 1.1f), scenery.Chance.Coin());
        }
        if (isOpen)
        {
            ground.AddRow("horizon", back, shift);
            if (land.HasIslands)
                ground.AddRow("cloud_bank", land.SkyTop - 130, shift);
        }
        ground.AddRow($"cliff_{land.CliffOf(index)}", edge + CliffHead, shift);
        if (land.IsOfCake)
        {
            ground.AddRow($"icing_{land.PastelOf(index)}", edge + CliffHead, shift);
            if (index % 2 == 1 && edge != land.SkyTop)
                ground.AddRow("cliff_pearls", edge + CliffHead, shift);
        }
        if (land.Look.Garland.Length > 0)
            ground.AddRow(land.Look.Garland, edge - GarlandDepth, shift);
        for (int river = 0; river < land.Terraces[index].Falls.Length; river++)
            PaintRiver(scenery, index, river);
    }

    private static void PaintIsland(LandScenery scenery, int index, float middle)
    {
        var land = scenery.Land;
        var place = new Vector2(middle, land.Terraces[index].Edge);
        scenery.Ground.Add("cloud", place + new Vector2(-170, -30), 0.9f);
        scenery.Ground.Add("cloud", place + new Vector2(160, -40), 0.8f);
        scenery.Ground.AddCake(land.CliffOf(index), land.PastelOf(index), place);
    }

    /// <summary>Paints a river from the fall above to the fall below. A river without one above springs from the landmark or from a pond.</summary>
    private static void PaintRiver(LandScenery scenery, int index, int river)
    {
        var land = scenery.Land;
        var lip = new Vector2(land.Terraces[index].Falls[river], land.Terraces[index].Edge);
        float[] above = land.Terraces[index + 1].Falls;
        bool isFromLandmark = index == land.LandmarkTerrace;
        var source = isFromLandmark ? land.LandmarkPlace
            : river < above.Length ? new Vector2(above[river], land.BackOf(index) - 12)
            : lip with { Y = float.Lerp(lip.Y, land.BackOf(index) - ShoreDepth, RiverLength / PondLength) };
        bool isPond = !isFromLandmark && IsPond(land, index, river);
        var way = source - lip;
        float mirror = (index + river) % 2 == 0 ? 1 : -1;
        // The lower end reaches a little over the lip. If the river comes from the side, it would show there beside the fall.
        var end = lip + way * (RiverEnd / RiverLength * MathF.Min(1, MathF.Abs(way.X / way.Y)));
        var sheared = new Matrix3x2(mirror, 0, way.X / RiverLength, way.Y / RiverLength, end.X, end.Y);
        scenery.Ground.Add($"{(isPond ? "pond" : "river")}_{land.SyrupOf(index)}", sheared);
        scenery.KeepOut.KeepFree(lip + way * 0.12f, 50);
        scenery.KeepOut.KeepVisible(lip + way * 0.5f + new Vector2(isPond ? 0 : 28 * mirror, 0), isPond ? 102 : 44);
        scenery.KeepOut.KeepFree(lip + way * 0.8f, 98);
        if (isPond)
            scenery.Swimmers.Add(new Ornament("Float", lip + way * 0.52f + new Vector2(34 * mirror, 0)));
    }

    /// <summary>
    /// A river with no fall above it begins in a pond. Of the others, at most one on a terrace widens into a pond: in a wide window
    /// two would look like the same place shown twice.
    /// </summary>
    private static bool IsPond(Land land, int index, int river)
    {
        var (rivers, above) = (land.Terraces[index].Falls.Length, land.Terraces[index + 1].Falls.Length);
        if (rivers > above)
            return river >= above;
        return (index + land.Number) % 3 == 0 ? river == 0 : river > 0 && index % 2 == 0;
    }

    /// <summary>Paints the lake under the first cliff of a land whose lower border is at that height.</summary>
    private static void PaintLake(LandScenery scenery, Land land, float border)
    {
        scenery.Ground.AddRow($"lake_{land.Lake}", border + LakeTop, scenery.RandomShift());
        float side = Math.Sign(land.Terraces[0].Stairs);
        foreach (var (swimmer, x) in s_lakeSwimmers)
        {
            var place = new Vector2(side * x, border - 135);
            if (land.Terraces[0].Falls.Any(fall => Math.Abs(fall - place.X) < 110))
                continue;
            scenery.Swimmers.Add(new Ornament(swimmer, place));
            scenery.KeepOut.KeepVisible(place, 36);
        }
    }
}
