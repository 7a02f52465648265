using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Tuning;

/// <summary>A filling that a level could have.</summary>
/// <param name="Broken">The rules of the sequence that it would break.</param>
/// <param name="Penalty">What they count, in points of the win rate.</param>
internal sealed record Candidate(Filling Filling, IReadOnlyList<string> Broken, int Penalty);

/// <summary>Ranks the fillings for a level by the levels around it. It plays nothing.</summary>
internal sealed class Picker
{
    private const int LayoutDistance = 40;
    private const int PracticeLevels = 20;

    /// <summary>How far back a layout and a filling count as recently used.</summary>
    private const int LayoutMemory = 200;
    private const int FillingMemory = 1000;

    private readonly LevelSources _sources;
    private readonly LevelSet _set;
    private readonly Dictionary<Filling, LevelFacts> _facts;
    private readonly ILookup<Layout, int> _firstLevels;
    private readonly Dictionary<Slot, int> _places;

    public Picker(LevelSources sources, LevelSet set)
    {
        (_sources, _set) = (sources, set);
        _facts = sources.Fillings.ToDictionary(static filling => filling, sources.FactsOf);
        _firstLevels = _facts.ToLookup(static pair => pair.Key.Layout, static pair => pair.Value.FirstLevel);
        _places = set.Slots.Index().ToDictionary(static place => place.Item, static place => place.Index);
    }

    /// <summary>All fillings whose elements are known by then, the best first.</summary>
    /// <param name="pending">The levels whose lines are about to be replaced, and so do not count.</param>
    public IEnumerable<Candidate> Rank(Slot slot, IReadOnlySet<Slot> pending, Chance chance)
    {
        var layouts = new Dictionary<Layout, int>();
        var fillings = new Dictionary<Filling, int>();
        var neighbours = new List<LevelFacts>();
        for (int distance = 1; distance <= FillingMemory; distance++)
        {
            Note(_places[slot] - distance, distance);
            Note(_places[slot] + distance, distance);
        }
        var practised = Practised(slot);
        return _sources.Fillings.Where(filling => _facts[filling] is { Flaw: null } facts && facts.FirstLevel <= slot.Known)
            .Select(filling => (Candidate: Judge(filling), Appeal: Appeal(filling))).ToList()
            .OrderBy(static ranked => ranked.Candidate.Penalty).ThenByDescending(static ranked => ranked.Appeal).Select(static ranked => ranked.Candidate);

        void Note(int place, int distance)
        {
            if (_set.Slots.ElementAtOrDefault(place) is not { } other || pending.Contains(other))
                return;
            bool isHandMade = distance <= LayoutDistance && _sources.HandMade(_set, other) is not null;
            if (isHandMade && distance == 1)
                neighbours.Add(_sources.FactsOf(_sources.Level(_set, other)));
            if (isHandMade || _sources.Lines(_set).Of(other) is not { } line || _sources.FillingOf(line) is not { } filling)
                return;
            layouts.TryAdd(filling.Layout, distance);
            fillings.TryAdd(filling, distance);
            if (distance == 1)
                neighbours.Add(_facts[filling]);
        }

        Candidate Judge(Filling filling)
        {
            var broken = new List<(string Rule, int Penalty)>();
            if (layouts.GetValueOrDefault(filling.Layout, int.MaxValue) is <= LayoutDistance and var distance)
                broken.Add(($"layout again after {distance}", 20 + (LayoutDistance - distance) / 2));
            if (practised is not null && !_facts[filling].Held.Contains(practised))
                broken.Add(($"no {practised.Name}", 12));
            if (neighbours.Exists(other => other.Goal == _facts[filling].Goal))
                broken.Add(("goal of its neighbour", 6));
            return new(filling, broken.ConvertAll(static rule => rule.Rule), broken.Sum(static rule => rule.Penalty));
        }

        // What was not seen for long comes first. A layout that a new element will soon need is kept free for it.
        double Appeal(Filling filling) => chance.Fraction()
            + 2.0 * Math.Min(layouts.GetValueOrDefault(filling.Layout, LayoutMemory), LayoutMemory) / LayoutMemory
            + (double)fillings.GetValueOrDefault(filling, FillingMemory) / FillingMemory
            - (_facts[filling].Held is [var main, ..] && neighbours.Exists(other => other.Held.Contains(main)) ? 1 : 0)
            - (_set == LevelSet.Normal && _firstLevels[filling.Layout].Any(first => slot.Number - first is >= -LayoutDistance and < PracticeLevels) ? 3 : 0);
    }

    /// <summary>A new element is on its first level and on every second of the next twenty; several new ones take turns on all of them.</summary>
    private ElementInfo? Practised(Slot slot)
    {
        if (_set != LevelSet.Normal)
            return null;
        var fresh = _sources.Elements.Where(element => slot.Number - element.FirstLevel is >= 0 and < PracticeLevels).ToList();
        return fresh.Find(element => element.FirstLevel == slot.Number) ?? fresh switch
        {
            [] => null,
            [var only] => (slot.Number - only.FirstLevel) % 2 == 1 ? only : null,
            _ => fresh[slot.Number % fresh.Count],
        };
    }
}
