namespace Tundrelle.Game.Level.Documents;

/// <summary>The objects that cover several cells.</summary>
public sealed record BoardObjects
{
    private const string PrincessFamily = "Princess";
    private const string RingFamily = "Ring";
    private const string BigBombFamily = "newRing";
    private const string ConeFamily = "cone";
    private const string BearFamily = "bears";
    private const string WormFamily = "worms";
    private static readonly PlacementNames s_areaNames = new("posAreaX", "posAreaY", "posAreaHeight", "posAreaWidth");

    /// <summary>Birds.</summary>
    public IReadOnlyList<FlippableObject> Princesses { get; init; } = [];

    /// <summary>Birds count towards the objective.</summary>
    public bool PrincessesAreObjective { get; init; } = true;
    public bool FillPrincesses { get; init; }
    public bool PrincessesHaveTwoLayers { get; init; }

    /// <summary>Ice cakes.</summary>
    public IReadOnlyList<Ring> Rings { get; init; } = [];
    public IReadOnlyList<Ring> BigBombs { get; init; } = [];
    public IReadOnlyList<Cone> Cones { get; init; } = [];
    public IReadOnlyList<Placement> PositiveAreas { get; init; } = [];

    /// <summary>Rockets.</summary>
    public IReadOnlyList<FlippableObject> Bears { get; init; } = [];
    public bool FillBears { get; init; }
    public bool BearsHaveTwoLayers { get; init; }

    public IReadOnlyList<Placement> Worms { get; init; } = [];

    internal static BoardObjects Read(LevelSource source, LevelObjectives objectives)
    {
        if (objectives.Has(Objective.Princess))
        {
            RequireFamily(source, PrincessFamily, "the princess objective");
            source.RequiredFlag("FillPrincess");
            source.RequiredFlag("DoubleLayer");
        }
        if (objectives.Has(Objective.Bears))
            RequireFamily(source, BearFamily, "the bear objective");
        if (source.Has("wormsAdded"))
            RequireFamily(source, WormFamily, "wormsAdded");

        return new()
        {
            Princesses = ReadFlippable(source, PrincessFamily),
            PrincessesAreObjective = source.Flag("IsPrincessObj") ?? true,
            FillPrincesses = source.Flag("FillPrincess") ?? false,
            PrincessesHaveTwoLayers = source.Flag("DoubleLayer") ?? false,
            Rings = Ring.ReadAll(source, RingFamily),
            BigBombs = Ring.ReadAll(source, BigBombFamily),
            Cones = ReadCones(source),
            PositiveAreas = Used(Placement.ReadAll(source, s_areaNames)),
            Bears = ReadFlippable(source, BearFamily),
            FillBears = source.Flag("FillBears") ?? false,
            BearsHaveTwoLayers = source.Flag("DoubleLayerBears") ?? false,
            Worms = source.Has("wormsAdded") ? Used(Placement.ReadAll(source, PlacementNames.Of(WormFamily))) : [],
        };
    }

    internal void Write(LevelTarget target)
    {
        if (Princesses.Count > 0)
        {
            WriteFlippable(target, PrincessFamily, Princesses);
            target.Flag("FillPrincess", FillPrincesses);
            target.Flag("IsPrincessObj", PrincessesAreObjective);
            target.Flag("DoubleLayer", PrincessesHaveTwoLayers);
        }
        Ring.WriteAll(target, RingFamily, Rings);
        Ring.WriteAll(target, BigBombFamily, BigBombs);
        Placement.WriteAll(target, PlacementNames.Of(ConeFamily), Cones.Select(cone => cone.Place));
        target.List("coneVariationId", Cones.Select(cone => cone.Variation));
        Placement.WriteAll(target, s_areaNames, PositiveAreas);
        if (Bears.Count > 0)
        {
            WriteFlippable(target, BearFamily, Bears);
            target.Flag("FillBears", FillBears);
            target.Flag("DoubleLayerBears", BearsHaveTwoLayers);
        }
        if (Worms.Count > 0)
        {
            target.Text("wormsAdded", "true");
            Placement.WriteAll(target, PlacementNames.Of(WormFamily), Worms);
        }
    }

    private static void RequireFamily(LevelSource source, string family, string owner)
    {
        string element = PlacementNames.Of(family).Row;
        if (!source.Has(element))
            throw source.Missing(element, $"{owner} needs it");
    }

    private static IReadOnlyList<Placement> Used(IReadOnlyList<Placement?> slots) => [.. slots.OfType<Placement>()];

    private static IReadOnlyList<FlippableObject> ReadFlippable(LevelSource source, string family)
    {
        var names = PlacementNames.Of(family);
        var places = Placement.ReadAll(source, names);
        var flips = source.Flags(family + "Flip");
        if (flips.Count > 0)
            source.Partner(names.Row, places.Count, family + "Flip", flips);
        return
        [
            .. places
                .Select((place, slot) => (place, isFlipped: flips.Count > 0 && flips[slot]))
                .Where(item => item.place is not null)
                .Select(item => new FlippableObject(item.place!.Value, item.isFlipped)),
        ];
    }

    private static void WriteFlippable(LevelTarget target, string family, IReadOnlyList<FlippableObject> objects)
    {
        Placement.WriteAll(target, PlacementNames.Of(family), objects.Select(item => item.Place));
        target.List(family + "Flip", objects.Select(item => item.IsFlipped));
    }

    private static IReadOnlyList<Cone> ReadCones(LevelSource source)
    {
        var names = PlacementNames.Of(ConeFamily);
        var places = Placement.ReadAll(source, names);
        var variations = source.Partner(names.Row, places.Count, "coneVariationId", source.Numbers("coneVariationId"));
        return
        [
            .. places
                .Zip(variations, (place, variation) => (place, variation))
                .Where(item => item.place is not null)
                .Select(item => new Cone(item.place!.Value, ObjectSize.FromFile(item.variation))),
        ];
    }
}
