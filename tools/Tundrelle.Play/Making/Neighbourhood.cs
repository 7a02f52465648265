using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>What the levels before and after one allow it to be, so that no two in sight of each other are alike.</summary>
internal sealed class Neighbourhood
{
    private const int TerrainDistance = 8;
    private const int ElementDistance = 10;
    private const int SetDistance = 3;

    private const int FormationDistance = 3;
    private const int WallDistance = 2;
    private const int TaskDistance = 2;

    /// <summary>Nothing but jelly and walls returns within this many levels, and no prize or twist within this many.</summary>
    private const int ThingDistance = 3;
    private const int PartDistance = 5;

    /// <summary>How often an element may be on the last <see cref="ElementDistance"/> levels; see <see cref="MostTimesOf"/>.</summary>
    private const int MostTimes = 2;
    private const int MostWalls = 3;
    private const int MostLeads = 5;

    /// <summary>Up to this level a player knows so few elements that each returns again and again.</summary>
    private const int FirstLevels = 60;

    /// <summary>Bosses belong to their own episodes; elsewhere one is a surprise.</summary>
    private static readonly string[] s_rare = ["mole", "yeti", "small-yeti", "rocket", "worm"];

    /// <summary>Large things that catch the eye, so that two of them are soon too many.</summary>
    private static readonly string[] s_striking = ["big-bomb", "ice-cake"];

    private readonly Plan _plan;
    private readonly HashSet<ElementInfo> _walls;

    /// <summary>On how many of the last levels each element was.</summary>
    private readonly Dictionary<ElementInfo, int> _times;

    // What the level may not have in common with those around it.
    private readonly TaskKinds _tasks;
    private readonly HashSet<string> _terrains;
    private readonly HashSet<string> _pictures;
    private readonly HashSet<string> _formations;

    // More that it may not have in common with them. Empty on the first levels, where each element returns again and again.
    private readonly List<IReadOnlyList<ElementInfo>> _sets = [];
    private readonly HashSet<ElementInfo> _worn = [];
    private readonly HashSet<ElementInfo> _nearWalls = [];
    private readonly HashSet<string> _nearThings = [];
    private readonly HashSet<string> _nearParts = [];

    /// <summary>The figures and terrains of all other levels. No board has both in common with another one, however far away.</summary>
    public IReadOnlySet<string> Elsewhere { get; init; } = new HashSet<string>();

    /// <summary>The parts that make the other fights of the land. None of them returns there.</summary>
    public IReadOnlySet<StockedPart> Fights { get; init; } = new HashSet<StockedPart>();

    /// <param name="walls">Whatever walls can be made of.</param>
    public Neighbourhood(Plan plan, IEnumerable<ElementInfo> walls, Surroundings around)
    {
        (_plan, _walls) = (plan, [.. walls]);
        _tasks = TasksWithin(1) | (plan.Surprise is null ? TasksWithin(TaskDistance) & ~TaskKinds.Boss : TaskKinds.None);
        _terrains = [.. around.Near(TerrainDistance).SelectMany(static level => PartsOf(level.Filling).Take(1))];
        _pictures = [.. around.Near(1).SelectMany(static level => PartsOf(level.Filling).TakeLast(1))];
        _formations = [.. around.Near(FormationDistance).Select(static level => level.Filling).OfType<Filling>().Select(Looks.FormationOf)];
        _formations.Remove("");
        _times = around.Before.Take(ElementDistance).SelectMany(static level => level.Facts.Held)
            .CountBy(static element => element).ToDictionary();
        if (plan.Slot.Known <= FirstLevels)
            return;
        _sets = [.. around.Near(SetDistance).Select(static level => level.Facts.Held)];
        _worn = [.. _times.Where(used => used.Key.Name != "jelly" && used.Value >= MostTimesOf(used.Key)).Select(static used => used.Key)];
        _nearWalls = [.. HeldWithin(WallDistance).Where(_walls.Contains)];
        _nearThings = [.. HeldWithin(ThingDistance).Where(IsThing).Select(KindOf)];
        _nearParts = [.. around.Near(PartDistance).SelectMany(static level => PartsOf(level.Filling))];

        TaskKinds TasksWithin(int distance)
            => around.Near(distance).Aggregate(TaskKinds.None, static (tasks, level) => tasks | level.Asked);

        IEnumerable<ElementInfo> HeldWithin(int distance) => around.Near(distance).SelectMany(static level => level.Facts.Held);
    }

    public bool Allows(Filling filling, LevelFacts facts) => (Tasks.Of(facts) & _tasks) == 0
        && !Elsewhere.Contains(FigureOf($"{filling.Layout.Name}/{filling.Name}"))
        && !_terrains.Contains(PartsOf(filling)[0])
        && !_pictures.Contains(PartsOf(filling)[^1])
        && !_formations.Contains(Looks.FormationOf(filling))
        && !_sets.Exists(set => set.SequenceEqual(facts.Held))
        && !facts.Held.Any(IsWorn);

    /// <summary>The outline and the terrain of a board.</summary>
    /// <param name="board">As a line names it.</param>
    public static string FigureOf(string board) => board.Split(Assembly.Joint)[0];

    /// <summary>Whether a board with this part may be allowed.</summary>
    public bool Allows(StockedPart part)
    {
        bool isNear = part.Kind switch
        {
            PartKind.Terrain => _terrains.Contains(part.Part.Name),
            PartKind.Picture => _pictures.Contains(part.Part.Name),
            PartKind.Prize or PartKind.Twist => _nearParts.Contains(part.Part.Name) && !(_plan.IsPractice && part.Main == _plan.Lead),
            _ => false,
        };
        return !isNear && !Fights.Contains(part) && !part.Elements.Any(IsWorn);
    }

    /// <summary>On how many of the last levels it was.</summary>
    public int TimesOf(ElementInfo? element) => element is null ? 0 : _times.GetValueOrDefault(element);

    /// <summary>The element was there often enough, or a moment ago.</summary>
    private bool IsWorn(ElementInfo element)
    {
        if (IsKin(element))
            return false;
        bool isNear = _nearWalls.Contains(element) || IsThing(element) && _nearThings.Contains(KindOf(element));
        return _worn.Contains(element) || isNear && !MayReturnSoon(element);
    }

    /// <summary>The boss of an episode, and what is new.</summary>
    private bool MayReturnSoon(ElementInfo element) => element == _plan.Lead && (_plan.IsPractice || s_rare.Contains(element.Name));

    private bool IsThing(ElementInfo element) => element.Name != "jelly" && !_walls.Contains(element);

    /// <summary>Elements that one tip explains look much the same.</summary>
    private static string KindOf(ElementInfo element) => element.Tip > 0 ? $"{element.Tip}" : element.Name;

    /// <summary>The plan's lead and what walls are made of return more often than others, a boss only as the lead.</summary>
    private int MostTimesOf(ElementInfo element) =>
        element == _plan.Lead || element == _plan.Surprise?.Main ? MostLeads
        : s_rare.Contains(element.Name) || s_striking.Contains(element.Name) ? 1
        : _walls.Contains(element) ? MostWalls
        : MostTimes;

    /// <summary>Rockets and worms come with the mole.</summary>
    private bool IsKin(ElementInfo element)
        => _plan.Lead is { } lead && element != lead && s_rare.Contains(lead.Name) && s_rare.Contains(element.Name);

    private static string[] PartsOf(Filling? filling) => filling?.Name.Split(Assembly.Joint) ?? [];
}
