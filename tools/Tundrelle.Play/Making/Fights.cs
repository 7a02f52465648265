using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>
/// Deals the fights of the lands that belong to a boss: a few in each, with a rest between them, each of another kind and harder than the
/// one before. The other levels of such a land get other tasks.
/// </summary>
/// <param name="road">The plans of all levels in their order.</param>
internal sealed class Fights(Stock stock, Agenda agenda, IList<Plan> road, Func<Slot, bool> isHandMade)
{
    /// <summary>This many other levels lie between two fights.</summary>
    private const int Rest = 2;

    /// <summary>Where the first fight of a land is sought, as places from 0. The lands take turns, so that nobody learns a rhythm.</summary>
    private static readonly int[] s_openings = [1, 3, 0, 4, 3];

    /// <summary>How far past the middle between the two hard levels another fight is sought.</summary>
    private static readonly int[] s_turns = [-2, 1, 2, -1, 0, -3, 3];

    /// <summary>The land in which each kind was last, and the kinds that have been in one land.</summary>
    private readonly Dictionary<StockedPart, int> _lastSeen = [];
    private readonly HashSet<(StockedPart, StockedPart)> _met = [];

    private int _lands;

    /// <param name="first">The place of the land's first level on the road.</param>
    public void Deal(int first, ElementInfo boss)
    {
        var land = Enumerable.Range(first, LevelSet.LevelsPerEpisode).ToList();
        var former = land.FindAll(place => IsFight(place) && !isHandMade(road[place].Slot));
        foreach (int place in former)
            road[place] = road[place] with { Lead = null, Tasks = TaskKinds.None };

        int met = land.Count(IsFight);
        var places = PlacesIn(land);
        foreach (var (place, kind) in places.Zip(Kinds(boss, road[first].Slot.Known, met + places.Count).Skip(met)))
            road[place] = road[place] with { Lead = boss, Fight = kind, Tasks = TaskKinds.Boss, IsOpen = false };

        foreach (int place in former.Where(place => !IsFight(place)))
            road[place] = agenda.DealAgain(road[place], AskedAt(place, 1), AskedAt(place, 2));
        _lands++;
    }

    /// <summary>The hard levels are fights, one opens the land, and others stand between these.</summary>
    private List<int> PlacesIn(List<int> land)
    {
        var chosen = land.FindAll(IsFight);
        var hard = land.FindAll(place => road[place].Role == Role.Peak);
        foreach (int place in hard)
            Take(place, land[0], land[^1]);
        int opening = s_openings[_lands % s_openings.Length];
        if (chosen.Min() == hard[0])
            Take(land[0] + opening, land[0], hard[0]);
        Take((hard[0] + hard[^1]) / 2 + s_turns[_lands % s_turns.Length], hard[0], hard[^1]);
        Take((chosen.Min() + hard[0] + 1) / 2, chosen.Min(), hard[0]);
        return [.. chosen.Where(place => !isHandMade(road[place].Slot)).Order()];

        // Takes the nearest level to this place that may be a fight, if there is any.
        void Take(int wanted, int from, int to)
        {
            var free = land.Where(place => place >= from && place <= to && MayFight(place));
            foreach (int place in free.OrderBy(place => Math.Abs(place - wanted)).Take(1))
                chosen.Add(place);
        }

        bool MayFight(int place) => road[place] is { Surprise: null, Shape: Shape.Any } plan
            && !isHandMade(plan.Slot)
            && Enumerable.Range(place - Rest, 2 * Rest + 1).All(near => !chosen.Contains(near) && !IsFight(near));
    }

    /// <summary>
    /// As many kinds as there are fights, ever harder ones. Of those that are about as hard it takes one with other companions than the rest
    /// of the land has, that has shared no land with these, and that has been away longest.
    /// </summary>
    private List<StockedPart> Kinds(ElementInfo boss, int known, int count)
    {
        var kinds = stock.Of(PartKind.Twist, known)
            .Where(part => part is { Tasks: TaskKinds.Boss, HasSize: false } && part.Elements.Contains(boss)).ToList();
        List<StockedPart> dealt = [];
        for (int i = 0; i < count && kinds.Count >= count; i++)
        {
            var next = kinds[(i * kinds.Count / count)..((i + 1) * kinds.Count / count)]
                .OrderBy(kind => dealt.Count(other => other.Elements.SequenceEqual(kind.Elements)))
                .ThenBy(kind => dealt.Count(other => _met.Contains((other, kind))))
                .ThenBy(kind => _lastSeen.GetValueOrDefault(kind, -1)).First();
            _met.UnionWith(dealt.Select(other => (other, next)));
            _lastSeen[next] = _lands;
            dealt.Add(next);
        }
        return dealt;
    }

    private bool IsFight(int place) => TasksOf(place).HasFlag(TaskKinds.Boss);

    /// <summary>What the levels at that distance from a place ask for.</summary>
    private TaskKinds AskedAt(int place, int distance) => TasksOf(place - distance) | TasksOf(place + distance);

    private TaskKinds TasksOf(int place) => place >= 0 && place < road.Count ? road[place].Tasks : TaskKinds.None;
}
