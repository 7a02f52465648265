using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>Says which outlines a level may have, so that figures return seldom and neighbours differ.</summary>
internal sealed class Figures
{
    /// <summary>Each episode is dealt this many outlines with matching sides, and this many others.</summary>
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

    /// <summary>When an episode has fewer of its own outlines left, its levels choose from all.</summary>
    private const int FewestOutlines = 5;

    /// <summary>The two neighbours on each side of a level.</summary>
    private static readonly int[] s_beside = [-2, -1, 1, 2];

    private readonly Stock _stock;
    private readonly Road _road;

    /// <summary>The outlines of each episode.</summary>
    private readonly List<List<Outline>> _hands;

    public Figures(Stock stock, Road road)
    {
        (_stock, _road) = (stock, road);
        _hands = Deal(stock.Outlines, (road.Set.Slots.Count + LevelSet.LevelsPerEpisode - 1) / LevelSet.LevelsPerEpisode);
    }

    /// <param name="isNew">The level gets a new board, with one of its episode's outlines while enough of them are left.</param>
    public List<Outline> For(Plan plan, Job job, bool isNew) => plan.Shape switch
    {
        Shape.Rooms => FreeChambers(job),
        Shape.Lopsided => FreeOutlines(job, [.. _stock.Outlines.Where(static outline => !outline.IsSymmetric)], ofEpisode: false),
        _ => FreeOutlines(job, _stock.Outlines, ofEpisode: isNew),
    };

    /// <summary>The outlines that suit a level's place in its episode, which ends on a large board.</summary>
    public static List<Outline> ForRole(Role role, List<Outline> free)
        => role == Role.Finale ? [.. free.OrderByDescending(static outline => outline.Cells.Count).Take(LargeBoards)] : free;

    /// <summary>
    /// Deals outlines to the episodes. Whatever has been away longest comes back first, and a little chance separates those that were together.
    /// </summary>
    private static List<List<Outline>> Deal(IReadOnlyList<Outline> stock, int episodes)
    {
        var chance = new Chance(1);
        var hands = Enumerable.Range(0, episodes).Select(static _ => new List<Outline>()).ToList();
        foreach (var kind in stock.GroupBy(static outline => outline.IsSymmetric))
        {
            int perEpisode = kind.Key ? SymmetricOutlines : OtherOutlines;
            // After this many episodes each outline of the kind has had its turn.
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

    /// <param name="stock">Some of these, and all of them when none is free.</param>
    /// <param name="ofEpisode">Those that were dealt to its episode, as long as enough are left.</param>
    private List<Outline> FreeOutlines(Job job, IReadOnlyList<Outline> stock, bool ofEpisode)
    {
        var (near, worn) = (NamesNear(job), WornFeet(job));
        var alike = _road.OutlinesWithin(LikenessDistance, job.Place, job.Wanted);
        var next = _road.OutlinesWithin(BuildDistance, job.Place, job.Wanted);
        var free = _hands[job.Place / LevelSet.LevelsPerEpisode].FindAll(IsNew);
        if (ofEpisode && free.Count >= FewestOutlines)
            return free;
        // While none is left, less is asked of them.
        Func<Outline, bool>[] demands = [IsNew, StandsOtherwise, IsFar, static _ => true];
        return demands.Select(demand => stock.Where(demand).ToList()).FirstOrDefault(static found => found.Count > 0, []);

        bool IsFar(Outline outline) => !near.Contains(outline.Name);

        bool StandsOtherwise(Outline outline) => IsFar(outline) && !worn.Contains(outline.Foot);

        bool IsNew(Outline outline) => StandsOtherwise(outline) && !alike.Exists(outline.IsLike) && !next.Exists(outline.IsBuiltLike);
    }

    /// <summary>
    /// With these feet a level would be the third in a row that stands on them: after two others, before two, or between them.
    /// </summary>
    private HashSet<Foot?> WornFeet(Job job)
    {
        var feet = s_beside.Select(step => _road.FootAt(job.Place + step, job.Wanted)).ToList();
        return [.. feet.Zip(feet.Skip(1)).Where(static pair => pair.First == pair.Second).Select(static pair => pair.First)];
    }

    /// <summary>A few figures of several rooms that are not in sight, others with another seed. Thin walls must be known.</summary>
    private List<Outline> FreeChambers(Job job)
    {
        bool knowsFences = _stock.Of(PartKind.Twist, job.Slot.Known).Any(static part => part.Part is { JoinsRooms: true, HasFence: true });
        var (near, worn) = (NamesNear(job), WornFeet(job));
        var known = _stock.Chambers.Where(outline => (knowsFences || !outline.HasOpenRooms) && !near.Contains(outline.Name)).ToList();
        var chambers = known.FindAll(outline => !worn.Contains(outline.Foot));
        if (chambers.Count == 0)
            chambers = known;
        job.NewChance().Shuffle(chambers);
        return chambers[..Math.Min(ChambersPerLevel, chambers.Count)];
    }

    private HashSet<string> NamesNear(Job job)
        => [.. _road.OutlinesWithin(OutlineDistance, job.Place, job.Wanted).Select(static outline => outline.Name)];
}
