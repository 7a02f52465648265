namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>One step of a land. All places are in the land's units: x from its middle, y up from its lower border.</summary>
/// <param name="Edge">The height of the upper edge of its cliff.</param>
/// <param name="Stairs">Where the path climbs the cliff.</param>
/// <param name="Levels">Where its level buttons stand, in level order.</param>
/// <param name="Falls">Where rivers drop over the cliff.</param>
/// <param name="Island">The middle of a round cake that floats in the sky; null for a terrace as wide as the window.</param>
public sealed record Terrace(float Edge, float Stairs, Vector2[] Levels, float[] Falls, float? Island)
{
    internal Terrace Mirrored() => this with
    {
        Stairs = -Stairs,
        Levels = [.. Levels.Select(Land.Mirrored)],
        Falls = [.. Falls.Select(static fall => -fall)],
        Island = -Island,
    };
}

/// <summary>An animated decoration: a template of "Parts/Map/Ornaments" and its place.</summary>
public sealed record Ornament(string Template, Vector2 Place);

/// <summary>The plan of one block of the map. "Map/Lands.xml" explains its parts.</summary>
public sealed record Land
{
    public const float Height = 3200;

    /// <summary>How far the scenery reaches to each side of the middle.</summary>
    public const float HalfWidth = 1280;

    /// <summary>How far below a terrace's edge its stairs end.</summary>
    public const float StairsDrop = 104;

    /// <summary>How far below the first terrace's edge the bridge over the border lake ends.</summary>
    public const float BridgeDrop = 226;

    public const float CliffHeight = 92;

    /// <summary>The height of the lake's shore, counted from the border above it.</summary>
    public const float Shore = -182;

    private const float HorizonDepth = 270;
    private const float OpenSkyHeight = 760;
    private const float GateDepth = 40;
    private const float ChestHeight = -118;

    /// <summary>From 1.</summary>
    public required int Number { get; init; }

    /// <summary>Its place on the page, from 0 at the foot.</summary>
    public int Block { get; private init; }

    /// <summary>The two colours that the terraces take by turns.</summary>
    public required string[] Pastels { get; init; }

    /// <summary>What flows in the rivers of its terraces, by turns.</summary>
    public required string[] Syrups { get; init; }

    /// <summary>What fills the sea at its lower border, over which the road comes from another page; null for a lake of its own.</summary>
    public string? Sea { get; init; }

    /// <summary>What fills the lake at its lower border: the sea, or what falls into it.</summary>
    public string Lake => Sea ?? SyrupOf(0);

    public required string[] Cliffs { get; init; }

    public required string[] TallProps { get; init; }

    public required string[] RoundProps { get; init; }

    public required string[] SmallProps { get; init; }

    /// <summary>From the lowest up.</summary>
    public required Terrace[] Terraces { get; init; }

    public required Vector2 LandmarkPlace { get; init; }

    public required Ornament[] Ornaments { get; init; }

    /// <summary>The name of the landmark's picture.</summary>
    public string Landmark { get => field ?? $"lands/landmark_{Number}"; init; }

    public LandLook Look => Light.Look;

    public Daylight Light { get; init; } = new(LandLook.Plain);

    /// <summary>The episode that it shows. Its props stand elsewhere in each.</summary>
    public int Episode { get => field > 0 ? field : Number; init; }

    /// <summary>The road comes here from another page, out of the clouds that end it.</summary>
    internal bool BeginsInClouds => Block == 0 && Episode > LandAtlas.LandCount;

    /// <summary>A land without islands ends at its landmark, under an open sky, and no other follows it.</summary>
    public bool HasIslands => Array.Exists(Terraces, static terrace => terrace.Island is not null);

    public Vector2 GatePlace => new(Terraces[0].Stairs, Terraces[0].Edge + GateDepth);

    /// <summary>Where the previous land's chest stands: in the border lake, between the bridge and the fall.</summary>
    public Vector2 PlinthPlace => new(Terraces[0].Stairs - MathF.CopySign(195, Terraces[0].Stairs), ChestHeight);

    /// <summary>The index of the terrace that carries the landmark: the last one below the islands.</summary>
    public int LandmarkTerrace => (HasIslands ? Array.FindIndex(Terraces, static terrace => terrace.Island is not null) : Terraces.Length) - 1;

    /// <summary>Where the ground behind the landmark meets the sky.</summary>
    public float Horizon => Terraces[LandmarkTerrace].Edge + HorizonDepth;

    /// <summary>The edge of the first terrace above the islands, which rests on clouds.</summary>
    public float SkyTop
        => HasIslands ? Terraces[Array.FindLastIndex(Terraces, static terrace => terrace.Island is not null) + 1].Edge : Horizon + OpenSkyHeight;

    /// <summary>The path enters the blocks of a page on alternate sides, so a land may have to be mirrored.</summary>
    internal Land At(int block, bool entersLeft) => entersLeft == Terraces[0].Stairs < 0
        ? this with { Block = block }
        : this with
        {
            Block = block,
            Terraces = [.. Terraces.Select(static terrace => terrace.Mirrored())],
            LandmarkPlace = Mirrored(LandmarkPlace),
            Ornaments = [.. Ornaments.Select(static ornament => ornament with { Place = Mirrored(ornament.Place) })],
        };

    internal static Vector2 Mirrored(Vector2 place) => place with { X = -place.X };

    /// <summary>The height at which a terrace's top ends: at the next cliff, the horizon or the lake.</summary>
    public float BackOf(int terrace)
        => terrace == LandmarkTerrace ? Horizon : terrace + 1 < Terraces.Length ? Terraces[terrace + 1].Edge - CliffHeight : Height + Shore;

    /// <summary>The pastels take turns. The upper island is snow, and the lower one never has the colour of the sky behind it.</summary>
    public string PastelOf(int terrace) => (terrace - LandmarkTerrace, Pastels[terrace % Pastels.Length]) switch
    {
        (1, "sky") => Pastels[(terrace + 1) % Pastels.Length],
        (2, _) => Look.Pastels.GetValueOrDefault("snow", "snow"),
        (_, var pastel) => pastel,
    };

    public string SyrupOf(int terrace) => Syrups[terrace % Syrups.Length];

    public string CliffOf(int terrace) => Cliffs[terrace % Cliffs.Length];

    /// <summary>Only cake is iced, and decorated with pearls.</summary>
    public bool IsOfCake => Look.Ground.Length == 0;

    /// <summary>The name of a picture that each ground has of its own.</summary>
    public string OfItsGround(string picture) => IsOfCake ? picture : $"{picture}_{Look.Ground}";

    /// <summary>The points of the path from the foot of the bridge to the last level.</summary>
    public IEnumerable<(Vector2 Place, bool IsLevel)> Waypoints()
    {
        foreach (var terrace in Terraces)
        {
            bool isFirst = ReferenceEquals(terrace, Terraces[0]);
            yield return (new Vector2(terrace.Stairs, terrace.Edge - (isFirst ? BridgeDrop : StairsDrop)), false);
            yield return (new Vector2(terrace.Stairs, terrace.Edge), false);
            if (isFirst)
                yield return (GatePlace + new Vector2(0, GateDepth), false);
            foreach (var level in terrace.Levels)
                yield return (level, true);
        }
    }
}
