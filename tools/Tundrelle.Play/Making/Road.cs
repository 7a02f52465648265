using System.Collections.Concurrent;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>The levels of a set as they stand, while some of them are made.</summary>
internal sealed class Road(LevelSources sources, LevelSet set, Stock stock)
{
    private readonly LineTable _lines = sources.Lines(set);
    private readonly ConcurrentDictionary<string, bool> _looksWell = new();
    private readonly ConcurrentDictionary<Slot, Outline> _handMade = new();

    /// <summary>The levels that this run has made.</summary>
    private readonly ConcurrentDictionary<Slot, bool> _done = new();

    public LevelSet Set => set;

    public LevelLine? LineOf(Slot slot) => _lines.Of(slot);

    public bool IsHandMade(Slot slot) => sources.HandMade(set, slot) is not null;

    /// <summary>The level has a line that was played and that names a board that looks good.</summary>
    public bool IsMade(Slot slot)
    {
        if (LineOf(slot) is not { Wins: not null } line)
            return false;
        return IsHandMade(slot) ? line.Filling is null : line.Filling is not null && _looksWell.GetOrAdd(line.Filling, LooksWell);
    }

    /// <summary>What a level asks for, as it is built.</summary>
    public TaskKinds AskedOn(Slot slot) => Tasks.Of(sources.FactsOf(sources.Level(set, slot)));

    /// <summary>The figure of its board, which its file or its line draws; null for a level that has neither.</summary>
    public Outline? OutlineOf(Slot slot)
    {
        if (IsHandMade(slot))
            return _handMade.GetOrAdd(slot, _ => Outline.Of(slot.FileName, sources.Level(set, slot)));
        return LineOf(slot)?.Filling is { } board ? sources.Outlines.GetValueOrDefault(board.Split('/')[0]) : null;
    }

    /// <summary>The feet of a level's figure; null for a level that is still to be made.</summary>
    public Foot? FootAt(int place, IReadOnlySet<Slot> wanted)
        => set.Slots.ElementAtOrDefault(place) is { } slot && !IsDue(slot, wanted) ? OutlineOf(slot)?.Foot : null;

    /// <summary>The part that surprises on a level; null for a level without one.</summary>
    public StockedPart? SurpriseOf(Slot slot) => BoardOf(slot) is { } board ? PartsOf(board).Find(static part => part.IsSurprise) : null;

    /// <param name="board">As a line names it.</param>
    public List<StockedPart> PartsOf(string board) => [.. board.Split('/')[1].Split(Assembly.Joint)
        .Select(name => stock.Parts.FirstOrDefault(part => part.Part.Name == name)).OfType<StockedPart>()];

    /// <summary>The parts that make the fights on the other levels of a land.</summary>
    /// <param name="wanted">The levels that are made. Those that are still to be made say nothing yet.</param>
    public HashSet<StockedPart> FightsBeside(int place, IReadOnlySet<Slot> wanted)
    {
        var land = set.Slots.Skip(place - place % LevelSet.LevelsPerEpisode).Take(LevelSet.LevelsPerEpisode);
        var standing = land.Where(slot => slot != set.Slots[place] && !IsDue(slot, wanted));
        return [.. standing.Select(BoardOf).OfType<string>().SelectMany(PartsOf).Where(static part => part.Tasks.HasFlag(TaskKinds.Boss))];
    }

    /// <summary>The figures and terrains of all levels but one.</summary>
    public HashSet<string> FiguresBeside(Slot slot)
        => [.. set.Slots.Where(other => other != slot).Select(BoardOf).OfType<string>().Select(Neighbourhood.FigureOf)];

    /// <summary>The figures around a level.</summary>
    /// <param name="wanted">
    /// The levels that are made. All others keep their outlines, even those that would not look good enough today.
    /// </param>
    public List<Outline> OutlinesWithin(int distance, int place, IReadOnlySet<Slot> wanted)
    {
        var around = set.Slots.Take(Math.Max(0, place - distance)..(place + distance + 1)).Where(slot => slot != set.Slots[place]);
        return [.. around.Where(slot => !wanted.Contains(slot) || IsMade(slot)).Select(OutlineOf).OfType<Outline>()];
    }

    /// <summary>A level, unless it is still to be made: then it says nothing yet.</summary>
    public Neighbour? Standing(int place, IReadOnlySet<Slot> wanted)
    {
        if (set.Slots.ElementAtOrDefault(place) is not { } slot)
            return null;
        return !IsDue(slot, wanted) && IsMade(slot) ? Look(slot) : null;
    }

    /// <summary>A level as it is; null when it cannot be built.</summary>
    public Neighbour? Look(Slot slot)
    {
        try
        {
            var filling = !IsHandMade(slot) && LineOf(slot) is { } line ? sources.FillingOf(line) : null;
            return new(filling, sources.FactsOf(sources.Level(set, slot)));
        }
        catch (SourceException)
        {
            return null;
        }
    }

    /// <param name="line">Null when nothing fits the level. Then it stays as it was.</param>
    public void Put(Slot slot, LevelLine? line)
    {
        if (line is not null)
            _lines.Put(line);
        _done.TryAdd(slot, true);
    }

    /// <summary>This run is still to make the level.</summary>
    private bool IsDue(Slot slot, IReadOnlySet<Slot> wanted) => wanted.Contains(slot) && !_done.ContainsKey(slot);

    private string? BoardOf(Slot slot) => LineOf(slot)?.Filling;

    private bool LooksWell(string board)
    {
        try
        {
            if (sources.FillingOf(board) is not { } filling)
                return false;
            var outline = sources.Outlines[filling.Layout.Name];
            return (stock.Outlines.Contains(outline) || stock.Chambers.Contains(outline)) && new Looks(outline, filling).Fault is null;
        }
        catch (SourceException)
        {
            return false;
        }
    }
}
