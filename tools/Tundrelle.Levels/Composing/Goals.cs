namespace Tundrelle.Levels.Composing;

/// <summary>Writes the goals once the board is done.</summary>
internal static class Goals
{
    private static readonly Dictionary<string, int> s_orders = new()
    {
        ["stripe+stripe"] = 7, ["stripe+wrapped"] = 8, ["stripe+color-bomb"] = 9, ["wrapped+wrapped"] = 11, ["wrapped+color-bomb"] = 12,
        ["color-bomb+color-bomb"] = 14, ["stripe"] = 17, ["wrapped"] = 18, ["color-bomb"] = 19, ["licorice"] = 21, ["mixer"] = 22, ["cage"] = 23,
        ["mine"] = 24, ["fridge"] = 25, ["big-bomb"] = 26, ["jawbreaker"] = 27, ["angel-egg"] = 28, ["devil-egg"] = 29, ["object-b"] = 30,
        ["object-a"] = 31, ["cherry"] = 32, ["ice-cake"] = 33, ["balloon"] = 34, ["party-pack"] = 39, ["ice-bag"] = 40, ["cloud"] = 42,
        ["ice-cream"] = 43, ["candy-bag"] = 45, ["butterfly"] = 46, ["monster"] = 47, ["jar"] = 48, ["jam"] = 49,
    };

    public static void Ask(Sketch sketch, Term goal)
    {
        switch (goal.Name)
        {
            case "jelly":
                sketch.Ask(Objective.Jelly);
                break;
            case "walnut":
                sketch.Ask(Objective.Walnut);
                break;
            case "bird":
                sketch.Ask(Objective.Bird);
                break;
            case "score":
                Count(Objective.Score, "TargetScore", goal.RequiredNumber());
                break;
            case "ingredient":
                Count(Objective.Ingredient, "Ingredient", Wanted(sketch, goal));
                break;
            case "tray":
                Count(Objective.Tray, "FlowerObjectiveCount", Wanted(sketch, goal));
                break;
            case "flower":
                Count(Objective.Flower, "spObjCount", goal.RequiredNumber());
                break;
            case "mole" or "yeti" or "small-yeti":
                Bosses.Ask(sketch, goal);
                break;
            case "candy":
                foreach (int color in goal.Colors.Count > 0 ? goal.Colors : throw goal.Fault("needs a colour, as in candy@1:30"))
                    Order(sketch, color - 1, goal.RequiredNumber());
                break;
            default:
                Order(sketch, s_orders.TryGetValue(goal.Name, out int kind) ? kind : throw goal.Fault("is no goal"), Wanted(sketch, goal));
                break;
        }

        void Count(Objective objective, string element, int count)
        {
            sketch.Ask(objective);
            sketch.Set(element, count);
        }
    }

    private static void Order(Sketch sketch, int kind, int count)
    {
        sketch.Ask(Objective.Orders);
        sketch.Add("Orders/No", kind);
        sketch.Add("Orders/Counts", count);
    }

    /// <summary>The number that the goal names, or else all that the board begins with.</summary>
    private static int Wanted(Sketch sketch, Term goal)
    {
        int standing = goal.Name switch
        {
            "ice-cake" => sketch.Get("RingBlockX")?.Split(',').Length ?? 0,
            "big-bomb" => sketch.Get("newRingBlockX")?.Split(',').Length ?? 0,
            // Thick licorice, closed fridges and flying monsters count like the others of their kind.
            _ => sketch.Cells.Count(cell => cell.Cover == goal.Name || cell.Piece?.Name.EndsWith(goal.Name, StringComparison.Ordinal) == true),
        };
        return standing > 0 ? goal.Number(standing) : goal.RequiredNumber();
    }
}
