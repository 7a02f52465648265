using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>Says which outlines a level may have, so that figures return seldom and neighbours differ.</summary>
internal sealed class Figures
{
    /// <summary>Each episode is dealt this many outlines with two like sides, and this many others.</summary>
    private const int SymmetricOutlines = 20;
    private const int OtherOutlines = 3;

    /// <summary>A level with rooms chooses from this many figures.</summary>
    private const int ChambersPerLevel = 6;

    /// <summary>The last level of an episode chooses from this many of its largest outlines.</summary>
    private const int LargeBoards = 8;

    /// <summary>No outline returns within this many levels.</summary>
    private const int OutlineDistance = 100;

    /// <summary>No two silhouettes within this many levels are alike.</summary>
    private const int LikenessDistance = 12;

    /// <summary>No two figures within this many levels are built alike.</summary>
    private const int BuildDistance = 4;

    /// <summary>After so many figures that stand on the same feet comes one that stands otherwise.</summary>
    private const int FeetAlike = 2;

    /// <summary>When an episode has fewer of its own outlines left, its levels choose from all.</summary>
    private const int FewestOutlines = 5;

    private readonly LevelSources _sources;
    private readonly Stock _stock;
    private readonly Road _road;

    /// <summary>The outlines of each episode.</summary>
    private readonly List<List<Outline>> _hands;

    public Figures(LevelSources sources, Stock stock, Road road)
    {
        (_sources, _stock, _road) = (sources, stock, road);
        _hands = Deal(stock.Outlines, (road.Set.Slots.Count + LevelSet.LevelsPerEpisode - 1) / LevelSet.LevelsPerEpisode);
    }

    /// <param name="isNew">The level gets a new board, with one of its episode's outlines while enough of them are left.</param>
    public List<Outline> For(Plan plan, Job job, bool isNew) => plan.Shape switch
    {
        Shape.Rooms => FreeChambers(job),
        Shape.Lopsided => FreeOutlines(job, ofEpisode: false).FindAll(static outline => !outline.IsSymmetric),
        _ => FreeOutlines(job, ofEpisode: isNew),
    };

    /// <summary>The outlines that suit a level's place in its episode, which ends on a large board.</summary>
    public static List<Outline> ForRole(Role role, List<Outline> free)
        => role == Role.Finale ? [.. free.OrderByDescending(static outline => outline.Cells.Count).Take(LargeBoards)] : free;

    /// <summary>
    /// Deals outlines to the episodes. Whatever was away for longest comes back first, and a little chance parts those that were together.
    /// </summary>
    private static List<List<Outline>> Deal(IReadOnlyList<Outline> stock, int episodes)
    {
        var chance = new Chance(1);
        var hands = Enumerable.Range(0, episodes).Select(static _ => new List<Outline>()).ToList();
        foreach (var kind in stock.GroupBy(static outline => outline.IsSymmetric))
        {
            int perEpisode = kind.Key ? SymmetricOutlines : OtherOutlines;
            // After so many episodes each outline of the kind has had its turn.
            double round = (double)kind.Count() / perEpisode;
            var due = kind.ToDictionary(static outline => outline, _ => round * chance.Fraction());
            foreach (var hand in hands)
            {
                var next = due.OrderBy(static outline => outline.Value).Take(perEpisode).Select(static outline => outline.Key).ToList();
                foreach (var outline in next)
                    due[outline] += round * (.75 + .5 * chance.Fraction());
                hand.AddRange(next);
            }
        }
        return hands;
    }

    /// <param name="ofEpisode">Those that were dealt to its episode, as long as enough are left.</param>
    private List<Outline> FreeOutlines(Job job, bool ofEpisode)
    {
        var near = _road.OutlinesWithin(OutlineDistance, job.Place, job.Wanted);
        var (alike, next) = (OutlinesWithin(LikenessDistance), OutlinesWithin(BuildDistance));
        var worn = WornFoot(job.Place);
        var free = _hands[job.Place / LevelSet.LevelsPerEpisode].FindAll(IsNew);
        if (ofEpisode && free.Count >= FewestOutlines)
            return free;
        free = [.. _stock.Outlines.Where(IsNew)];
        if (free.Count == 0)
            free = [.. _stock.Outlines.Where(outline => !near.Contains(outline.Name))];
        return free.Count > 0 ? free : [.. _stock.Outlines];

        bool IsNew(Outline outline) => !near.Contains(outline.Name)
            && !alike.Exists(outline.IsLike)
            && !next.Exists(outline.IsBuiltLike)
            && outline.Foot != worn;

        List<Outline> OutlinesWithin(int distance)
            => [.. _road.OutlinesWithin(distance, job.Place, job.Wanted).Select(_sources.Outlines.GetValueOrDefault).OfType<Outline>()];
    }

    /// <summary>The feet on which all of the last figures stand; null when they differ.</summary>
    private Foot? WornFoot(int place)
    {
        var feet = _road.Set.Slots.Take(Math.Max(0, place - FeetAlike)..place).Select(slot => _road.OutlineOf(slot)?.Foot).ToList();
        return feet.Count == FeetAlike && feet.Distinct().Count() == 1 ? feet[0] : null;
    }

    /// <summary>A few figures of several rooms that are not in sight, others with another seed. Thin walls must be known.</summary>
    private List<Outline> FreeChambers(Job job)
    {
        bool knowsFences = _stock.Of(PartKind.Twist, job.Slot.Known).Any(static part => part.Part is { JoinsRooms: true, HasFence: true });
        var near = _road.OutlinesWithin(OutlineDistance, job.Place, job.Wanted);
        var known = _stock.Chambers.Where(outline => knowsFences || !outline.HasOpenRooms);
        List<Outline> chambers = [.. known.Where(outline => !near.Contains(outline.Name))];
        job.NewChance().Shuffle(chambers);
        return chambers[..Math.Min(ChambersPerLevel, chambers.Count)];
    }
}
