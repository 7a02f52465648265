using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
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
            if (Compose(chance.Pick(outlines), Cast(plan, chance)) is { } filling && Math.Abs(FilledOf(filling) - plan.Filled) <= MostOff + attempt / 4.0
                && sources.FactsOf(filling) is { Flaw: null } facts && facts.FirstLevel <= plan.Slot.Known && neighbours.Allows(filling, facts))
            {
                return filling;
            }
        }
        return null;
    }

    /// <summary>Boards with that part on different outlines, to look at; the same ones each time.</summary>
    public IEnumerable<Filling> Show(StockedPart part, int boards)
    {
        var slot = LevelSet.Normal.Slots[^1];
        var chance = new Chance(1);
        for (int attempt = 0; attempt < boards * Tries && boards > 0; attempt++)
        {
            var parts = Cast(new(slot, Role.Mix, null, [], 0), chance, part);
            if (Compose(chance.Pick(stock.Outlines), parts) is { } filling && sources.FactsOf(filling).Flaw is null)
            {
                boards--;
                yield return filling;
            }
        }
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

    /// <returns>Null when the outline has no room for a part.</returns>
    private Filling? Compose(Outline outline, IEnumerable<StockedPart> parts)
    {
        try
        {
            var filling = Assembly.Of(outline, [.. parts.Select(static part => part.Part).OrderBy(static part => part.Kind)]);
            return sources.FactsOf(filling) is not null ? filling : null;
        }
        catch (SourceException)
        {
            return null;
        }
    }

    /// <param name="wanted">A part that must be there.</param>
    private List<StockedPart> Cast(Plan plan, Chance chance, StockedPart? wanted = null)
    {
        int known = plan.Slot.Known;
        var parts = new Dictionary<PartKind, StockedPart>();
        Add(wanted);
        if (plan.Lead is { } lead && (plan.Role is Role.Show or Role.Grow || chance.Fraction() < .6) && stock.Parts.Where(part => part.Elements.Contains(lead) && part.FirstLevel <= known).ToList() is { Count: > 0 } leads)
            Add(chance.Pick(leads));
        Add(Any(PartKind.Terrain));
        bool isBare = plan.Role is Role.Show or Role.Rest;
        if (chance.Fraction() < (plan.Role == Role.Twist ? .8 : isBare ? 0 : .2))
            Add(Any(PartKind.Twist));
        if (!isBare || chance.Fraction() < .3)
            Add(stock.Any(PartKind.Wall, known, chance, part => plan.Walls.Count == 0 || part.Main == plan.Walls.ElementAtOrDefault(chance.Fraction() < .7 ? 0 : 1)));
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
