using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>Puts parts together as a plan asks. It plays nothing.</summary>
internal sealed class Deviser(LevelSources sources, Stock stock)
{
    private const int Tries = 300;

    /// <summary>Many parts do not fit into rooms, or need matching sides.</summary>
    private const int TriesForShape = 2000;

    /// <summary>Of this many boards that fit, only the calmest is played.</summary>
    private const int Drafts = 4;

    /// <summary>How far the share of filled cells may be from the planned one, in points; a point more after every few attempts.</summary>
    private const double MostOff = 14;
    private const double AttemptsPerPoint = 8;

    /// <summary>How much less of a board is filled without jelly, in points.</summary>
    private const double JellyShare = 10;

    /// <summary>Things that leave the board, and are replaced, only on a level that asks for them.</summary>
    private static readonly string[] s_visitors = ["flower", "ingredient"];

    private const string Fence = "stick";

    /// <summary>Things that show a number.</summary>
    private static readonly string[] s_counted =
    [
        "mixer", "jar", "party-pack", "filler", "ice-cake", "big-bomb", "charger", "counter", "big-counter", "ice-bag", "candy-bag",
    ];

    /// <returns>The calmest of a few boards that fit; null when nothing does.</returns>
    public Filling? Devise(Plan plan, IReadOnlyList<Outline> outlines, Chance chance, Neighbourhood neighbours)
    {
        double filled = plan.Filled - (plan.Tasks.HasFlag(TaskKinds.Floor) ? 0 : JellyShare);
        (Filling Filling, double Unrest)? best = null;
        int found = 0;
        int tries = plan.Shape == Shape.Any ? Tries : TriesForShape;
        for (int attempt = 0; attempt < tries && found < Drafts; attempt++)
        {
            var outline = chance.Pick(outlines);
            var parts = new Casting(stock, plan, outline, chance, neighbours).Draw(wanted: null);
            if (!MayMeet(parts, plan) || Compose(outline, parts) is not { } filling)
                continue;
            var looks = new Looks(outline, filling);
            double off = Math.Abs(FilledOf(filling) - filled);
            if (looks.Fault is not null || off > MostOff + attempt / AttemptsPerPoint || !MayHold(filling, plan, neighbours))
                continue;
            found++;
            if (best is null || looks.Unrest < best.Value.Unrest)
                best = (filling, looks.Unrest);
        }
        return best?.Filling;
    }

    /// <summary>Boards to look at, the same ones each time.</summary>
    /// <param name="outline">Null for a different one on each board.</param>
    /// <param name="part">One that they all have, or null.</param>
    public IEnumerable<Filling> Show(Outline? outline, StockedPart? part, int boards)
    {
        var plan = new Plan(LevelSet.Normal.Slots[^1], Role.Mix, null, 0);
        var chance = new Chance(1);
        var neighbours = new Neighbourhood(plan, [], new([], []));
        var shapes = part?.Part is { JoinsRooms: true, HasFence: var hasFence }
            ? [.. stock.Chambers.Where(shape => shape.HasOpenRooms == hasFence)] : stock.Outlines;
        for (int attempts = boards * Tries; attempts > 0 && boards > 0; attempts--)
        {
            var shape = outline ?? chance.Pick(shapes);
            var parts = new Casting(stock, plan, shape, chance, neighbours).Draw(part);
            if (Compose(shape, parts) is { } filling && FactsOf(filling) is { Flaw: null })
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
            return Assembly.Of(outline, [.. parts.Select(static part => part.Part).OrderBy(static part => part.Kind)]);
        }
        catch (SourceException)
        {
            return null;
        }
    }

    /// <returns>Null when a thing cannot stand where the parts put it.</returns>
    private LevelFacts? FactsOf(Filling filling)
    {
        try
        {
            return sources.FactsOf(filling);
        }
        catch (SourceException)
        {
            return null;
        }
    }

    /// <summary>Rules out most parts that would make a wrong board before they are laid out, which is slow.</summary>
    private static bool MayMeet(IReadOnlyCollection<StockedPart> parts, Plan plan)
    {
        int elements = parts.SelectMany(static part => part.Elements).Distinct().Count();
        var tasks = parts.Aggregate(TaskKinds.None, static (tasks, part) => tasks | part.Tasks);
        return parts.Any(static part => part.Kind == PartKind.Terrain) && elements <= LevelFacts.MostElements && (plan.Tasks & ~tasks) == 0;
    }

    /// <summary>Whether what stands on the board suits the player's progress, itself and the levels around it.</summary>
    private bool MayHold(Filling filling, Plan plan, Neighbourhood neighbours) => FactsOf(filling) is { Flaw: null } facts
        && facts.FirstLevel <= plan.Slot.Known
        && (plan.Tasks == TaskKinds.None || plan.Tasks == Tasks.Of(facts))
        && !HasCountersBehindFence(facts)
        && !HasVisitorsBesideBoss(filling, facts)
        && neighbours.Allows(filling, facts);

    /// <summary>The ropes of a fence would run over the numbers.</summary>
    private static bool HasCountersBehindFence(LevelFacts facts)
        => facts.Held.Any(static element => element.Name == Fence) && facts.Held.Any(static element => s_counted.Contains(element.Name));

    /// <summary>The level asks for the boss alone, so they would never leave.</summary>
    private static bool HasVisitorsBesideBoss(Filling filling, LevelFacts facts)
        => filling.Statements.Any(Part.AsksForBoss) && facts.Held.Any(static element => s_visitors.Contains(element.Name));
}
