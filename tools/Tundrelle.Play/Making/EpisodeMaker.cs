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
    /// <summary>Each outline belongs to one of so many episodes in a row, so that it is away for long.</summary>
    private const int OutlineGroups = 10;

    /// <summary>The last level of an episode gets one of its so many largest outlines.</summary>
    private const int LargeBoards = 5;

    private readonly Stock _stock = new(sources);
    private readonly LineTable _lines = sources.Lines(set);
    private readonly Arc _arc = new(new(sources), set);

    /// <summary>Whether the line of a level was made from parts and played.</summary>
    public static bool IsMade(LevelLine? line) => line is { Wins: not null, Filling: { } filling } && filling.Contains(Assembly.Joint);

    /// <param name="episode">Its number, from 0.</param>
    /// <param name="wanted">The levels that are made; the others are only looked at.</param>
    /// <param name="report">Gets each level once it stands, and null for one that nothing fits.</param>
    public void Make(int episode, IReadOnlySet<Slot> wanted, Action<Slot, Made?> report)
    {
        var outlines = _stock.Outlines.Where((_, index) => index % OutlineGroups == episode % OutlineGroups).ToList();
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
