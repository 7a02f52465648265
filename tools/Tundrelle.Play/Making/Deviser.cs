using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>Puts parts together as a plan asks. It plays nothing.</summary>
internal sealed class Deviser(LevelSources sources, Stock stock)
{
    private const int Tries = 40;

    /// <summary>A board this far from the density that was planned is not tried.</summary>
    private const double MostOff = 14;

    /// <returns>Null when nothing fits.</returns>
    public Filling? Devise(Plan plan, IReadOnlyList<Outline> outlines, Chance chance, Neighbourhood neighbours)
    {
        for (int attempt = 0; attempt < Tries; attempt++)
        {
            var parts = Cast(plan, chance);
            try
            {
                string name = $"{chance.Pick(outlines).Name}/{string.Join(Assembly.Joint, parts.OrderBy(static part => part.Kind).Select(static part => part.Part.Name))}";
                if (sources.FillingOf(name) is { } filling && Math.Abs(FilledOf(filling) - plan.Filled) <= MostOff + attempt / 4.0
                    && sources.FactsOf(filling) is { Flaw: null } facts && facts.FirstLevel <= plan.Slot.Known && neighbours.Allows(filling, facts))
                {
                    return filling;
                }
            }
            catch (SourceException)
            {
                // The outline has no room for a part.
            }
        }
        return null;
    }

    /// <summary>The share of cells that belong to a place on which something stands.</summary>
    public static double FilledOf(Filling filling)
    {
        var used = filling.Statements.Where(static line => line.Words.Contains("=")).Select(static line => line.Words[0][0]).ToHashSet();
        var grids = filling.Layout.Grids;
        var cells = (from row in Enumerable.Range(0, filling.Layout.Rows)
                     from column in Enumerable.Range(0, filling.Layout.Columns)
                     where grids[0][row][column] != '#'
                     select grids.Skip(1).Any(grid => used.Contains(grid[row][column]))).ToList();
        return 100.0 * cells.Count(static isUsed => isUsed) / cells.Count;
    }

    private List<StockedPart> Cast(Plan plan, Chance chance)
    {
        int known = plan.Slot.Known;
        var parts = new Dictionary<PartKind, StockedPart>();
        if (plan.Lead is { } lead && (plan.Role is Role.Show or Role.Grow || chance.Fraction() < .6) && stock.Parts.Where(part => part.Elements.Contains(lead) && part.FirstLevel <= known).ToList() is { Count: > 0 } leads)
            Add(chance.Pick(leads));
        Add(Any(PartKind.Terrain));
        bool isBare = plan.Role is Role.Show or Role.Rest;
        if (chance.Fraction() < (plan.Role == Role.Twist ? .8 : isBare ? 0 : .2))
            Add(Any(PartKind.Twist));
        if (!isBare || chance.Fraction() < .3)
            Add(stock.Any(PartKind.Wall, known, chance, part => part.Main == plan.Walls.ElementAtOrDefault(chance.Fraction() < .7 ? 0 : 1)));
        if (!parts.ContainsKey(PartKind.Prize) && chance.Fraction() < (isBare ? .4 : .7))
            Add(Any(PartKind.Prize));
        if (!parts.ContainsKey(PartKind.Wall) || chance.Fraction() < .7)
            Add(Any(PartKind.Ground));
        if (chance.Fraction() < (plan.Role == Role.Rest ? .9 : .35))
            Add(Any(PartKind.Gift));
        if (!parts.Values.Any(static part => part.Part.Asks) || chance.Fraction() < .2)
            Add(Any(PartKind.Order));
        Add(Any(PartKind.Picture));
        return [.. parts.Values];

        StockedPart? Any(PartKind kind) => stock.Any(kind, known, chance);

        void Add(StockedPart? part)
        {
            if (part is not null)
                parts.TryAdd(part.Kind, part);
        }
    }
}
