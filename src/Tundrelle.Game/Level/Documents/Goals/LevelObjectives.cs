namespace Tundrelle.Game.Level.Documents;

/// <summary>What the player has to reach, with the counts and columns that belong to it.</summary>
public sealed record LevelObjectives
{
    private const int FewestFlags = 3;
    private static readonly int s_kinds = Enum.GetValues<Objective>().Length;

    /// <summary>The objectives that are set.</summary>
    public required IReadOnlySet<Objective> Set { get; init; }

    public int? TargetScore { get; init; }

    /// <summary>Empty unless the objective is set.</summary>
    public IReadOnlyList<LevelOrder> Orders { get; init; } = [];

    public int? Ingredients { get; init; }
    public int? SpecialObjects { get; init; }

    /// <summary>The number of layers on the board, as counted when the level was saved.</summary>
    public int? JellyLayers { get; init; }
    public int? StoneLayers { get; init; }
    public int? Flowers { get; init; }

    /// <summary>The columns by which something enters or leaves; empty means all of them.</summary>
    public IReadOnlyList<int> IngredientEntries { get; init; } = [];
    public IReadOnlyList<int> IngredientExits { get; init; } = [];
    public IReadOnlyList<int> SpecialObjectEntries { get; init; } = [];
    public IReadOnlyList<int> CandyBagEntries { get; init; } = [];

    public bool Has(Objective objective) => Set.Contains(objective);

    /// <summary>Is this objective set, or an order of this kind given?</summary>
    public bool Asks(LevelGoal goal) => Has(goal.Objective) && (goal.OrderKind < 0 || Orders.Any(order => order.Kind == goal.OrderKind));

    /// <summary>The same with one more objective set.</summary>
    public LevelObjectives Adding(Objective objective) => this with { Set = new HashSet<Objective>(Set) { objective } };

    internal static LevelObjectives Read(LevelSource source)
    {
        var flags = source.Flags("Objectives");
        if (flags.Count < FewestFlags || flags.Count > s_kinds)
            throw source.Fault("Objectives", $"{FewestFlags} to {s_kinds} flags are needed");

        var set = Enum.GetValues<Objective>().Where(kind => (int)kind < flags.Count && flags[(int)kind]).ToHashSet();
        var objectives = new LevelObjectives
        {
            Set = set,
            TargetScore = source.Number("TargetScore", 0),
            Orders = set.Contains(Objective.Orders) && source.Group("Orders") is { } orders ? LevelOrder.ReadAll(orders) : [],
            Ingredients = source.Number("Ingredient", 0),
            SpecialObjects = source.Number("spObjCount", 0),
            JellyLayers = source.Number("JellyObjectiveCount", 0),
            StoneLayers = source.Number("StoneObjectiveCount", 0),
            Flowers = source.Number("FlowerObjectiveCount", 0),
            IngredientEntries = source.BoardColumns("IngredientEntryCol"),
            IngredientExits = source.BoardColumns("IngredientExitCol"),
            SpecialObjectEntries = source.BoardColumns("CookiesEntryCol"),
            CandyBagEntries = source.BoardColumns("CandybagEntryCol"),
        };
        objectives.RequireCounts(source);
        return objectives;
    }

    internal void Write(LevelTarget target)
    {
        target.List("Objectives", Enum.GetValues<Objective>().Select(Has));
        target.Number("TargetScore", TargetScore);
        target.Number("JellyObjectiveCount", JellyLayers);
        target.Number("StoneObjectiveCount", StoneLayers);
        target.Number("FlowerObjectiveCount", Flowers);
        target.Number("spObjCount", SpecialObjects);
        target.List("CookiesEntryCol", SpecialObjectEntries);
        target.Number("Ingredient", Ingredients);
        target.List("IngredientExitCol", IngredientExits);
        target.List("IngredientEntryCol", IngredientEntries);
        if (Orders.Count > 0)
            LevelOrder.WriteAll(target.Group("Orders"), Orders);
        target.List("CandybagEntryCol", CandyBagEntries);
    }

    private void RequireCounts(LevelSource source)
    {
        (Objective Objective, string Element)[] needs =
        [
            (Objective.Score, "TargetScore"),
            (Objective.Orders, "Orders"),
            (Objective.Ingredients, "Ingredient"),
            (Objective.Flower, "FlowerObjectiveCount"),
            (Objective.SpecialObject, "spObjCount"),
            (Objective.FirstBoss, "BossAttackInterval"),
            (Objective.FirstBoss, "bossHealthCount"),
            (Objective.SecondBoss, "BossAttackInterval2"),
            (Objective.SecondBoss, "bossHealthCount2"),
        ];
        foreach (var (objective, element) in needs)
        {
            if (Has(objective) && !source.Has(element))
                throw source.Missing(element, $"objective {(int)objective} ({objective}) needs it");
        }
    }
}
