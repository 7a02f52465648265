namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>The opening behind a land's landmark: sky, clouds, balloons, and small islands for wide windows.</summary>
internal static class SkyPainter
{
    private const float FlankIslandScale = 0.62f;

    public static void Paint(LandScenery scenery)
    {
        var (land, chance) = (scenery.Land, scenery.Chance);
        float horizon = land.Horizon, side = Math.Sign(land.LandmarkPlace.X);
        scenery.Sky.AddSky(horizon - 20, land.SkyTop - 60);
        for (float x = -Land.HalfWidth + chance.Range(0f, 200f); x < Land.HalfWidth; x += chance.Range(260f, 400f))
            scenery.SkyOrnaments.Add(new Ornament("Cloud", new Vector2(x, horizon + chance.Range(150f, 420f))));
        foreach (float x in (ReadOnlySpan<float>)[250, -440, 800, -1180])
            scenery.SkyOrnaments.Add(new Ornament($"Balloon_{chance.Range(1, 8)}", new Vector2(side * x, horizon + chance.Range(370f, 450f))));
        foreach (float x in (ReadOnlySpan<float>)[530, -640, 1080, -980])
            AddFlankIsland(scenery, new Vector2(side * x, horizon + chance.Range(210f, 330f)));
    }

    private static void AddFlankIsland(LandScenery scenery, Vector2 place)
    {
        scenery.Props.AddFixed("cloud", place + new Vector2(-50, -62), 0.85f, depth: place.Y + 2);
        scenery.Props.AddFixed("cloud", place + new Vector2(80, -44), 0.65f, depth: place.Y + 2);
        scenery.Props.AddMesa(place, FlankIslandScale, ground: "sky");
        scenery.Props.AddFixed("cloud", place + new Vector2(scenery.Chance.Range(-70f, 70f), -78), 0.5f);
    }
}
