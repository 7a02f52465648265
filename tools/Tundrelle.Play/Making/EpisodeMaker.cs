using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>Makes the levels of one episode after another.</summary>
internal sealed class EpisodeMaker(LevelSources sources, LevelSet set, int seed)
{
    /// <summary>The outlines from which an episode's boards are chosen.</summary>
    private const int SymmetricOutlines = 20;
    private const int OtherOutlines = 6;

    /// <summary>The last level of an episode gets one of its so many largest outlines.</summary>
    private const int LargeBoards = 5;

    private readonly Stock _stock = new(sources);
    private readonly LineTable _lines = sources.Lines(set);
    private readonly Arc _arc = new(new(sources), set);
    private readonly List<List<Outline>> _outlines = Deal(new Stock(sources).Outlines, (set.Slots.Count + LevelSet.LevelsPerEpisode - 1) / LevelSet.LevelsPerEpisode);

    /// <summary>Whether the line of a level was made from parts and played.</summary>
    public static bool IsMade(LevelLine? line) => line is { Wins: not null, Filling: { } filling } && filling.Contains(Assembly.Joint);

    /// <param name="episode">Its number, from 0.</param>
    /// <param name="wanted">The levels that are made; the others are only looked at.</param>
    /// <param name="report">Gets each level once it stands, and null for one that nothing fits.</param>
    public void Make(int episode, IReadOnlySet<Slot> wanted, Action<Slot, Made?> report)
    {
        var outlines = _outlines[episode];
        var chooser = new Chooser(sources, set, _stock, Effort.Usual);
        var before = new List<(Filling? Filling, LevelFacts Facts)>();
        int first = episode * LevelSet.LevelsPerEpisode;
        if (Look(first - 1) is { } earlier)
            before.Add(earlier);
        foreach (var (index, slot) in set.Slots.Skip(first).Take(LevelSet.LevelsPerEpisode).Index())
        {
            if (wanted.Contains(slot) && sources.HandMade(set, slot) is null)
            {
                var plan = _arc.Of(slot);
                var neighbours = new Neighbourhood(plan, before, StandsAfter(first + index));
                var free = outlines.FindAll(outline => !before.Exists(level => level.Filling?.Layout.Name == outline.Name));
                if (plan.Role == Role.Finale)
                    free = [.. free.OrderByDescending(static outline => outline.Cells.Count).Take(LargeBoards)];
                var made = chooser.Choose(plan, free, new((ulong)seed * 1_000_003 + (ulong)(first + index)), neighbours);
                if (made is not null)
                    _lines.Put(made.Line);
                report(slot, made);
            }
            if (Look(first + index) is { } level)
                before.Insert(0, level);
        }
    }

    /// <summary>
    /// Deals outlines to the episodes. Whatever was away for longest comes back first, and a little chance parts those that were together.
    /// </summary>
    private static List<List<Outline>> Deal(IReadOnlyList<Outline> stock, int episodes)
    {
        var chance = new Chance(1);
        var hands = Enumerable.Range(0, episodes).Select(static _ => new List<Outline>()).ToList();
        foreach (var (kind, count) in stock.GroupBy(static outline => outline.IsSymmetric).Select(static kind => (kind, kind.Key ? SymmetricOutlines : OtherOutlines)))
        {
            double round = (double)kind.Count() / count;
            var due = kind.ToDictionary(static outline => outline, _ => round * chance.Fraction());
            foreach (var hand in hands)
            {
                foreach (var outline in due.OrderBy(static outline => outline.Value).Take(count).Select(static outline => outline.Key).ToList())
                {
                    hand.Add(outline);
                    due[outline] += round * (.75 + .5 * chance.Fraction());
                }
            }
        }
        return hands;
    }

    private LevelFacts? StandsAfter(int place) => set.Slots.ElementAtOrDefault(place + 1) is { } next
        && (sources.HandMade(set, next) is not null || IsMade(_lines.Of(next))) ? Look(place + 1)?.Facts : null;

    private (Filling? Filling, LevelFacts Facts)? Look(int place)
    {
        if (set.Slots.ElementAtOrDefault(place) is not { } slot)
            return null;
        try
        {
            var filling = sources.HandMade(set, slot) is null && _lines.Of(slot) is { } line ? sources.FillingOf(line) : null;
            return (filling, sources.FactsOf(sources.Level(set, slot)));
        }
        catch (SourceException)
        {
            return null;
        }
    }
}
