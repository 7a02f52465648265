using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>A part, the elements that it brings and the tasks that it sets.</summary>
internal sealed record StockedPart(Part Part, IReadOnlyList<ElementInfo> Elements, TaskKinds Tasks)
{
    public PartKind Kind => Part.Kind;

    /// <summary>The first level on which a player knows all that it brings.</summary>
    public int FirstLevel { get; } = Elements.Count > 0 ? Elements.Max(static element => element.FirstLevel) : 1;

    /// <summary>What the part is about; null for jelly and specials.</summary>
    public ElementInfo? Main => Elements.Where(static element => element.Name != "jelly").MaxBy(static element => element.FirstLevel);

    /// <summary>Some of its numbers follow the size that a level gives.</summary>
    public bool HasSize { get; } = Part.Statements.Any(static line => line.Text.Contains('~'));

    /// <summary>The part sets a task that stands alone, on a few levels of each episode.</summary>
    public bool IsSurprise { get; init; }
}

/// <summary>All parts and outlines from which boards are made.</summary>
internal sealed class Stock
{
    private const int FewestCells = 46;
    private const int SmallestRoom = 13;
    private const string Room = ". . . . . . . . .";

    /// <summary>The parts in this file are kept only for the levels that have them.</summary>
    private const string RetiredFile = "retired.part";

    private const string SurpriseFile = "surprises.part";

    public Stock(LevelSources sources)
    {
        var good = sources.Outlines.Values
            .Where(static outline => outline is { IsTidy: true, IsSeemly: true, IsReachable: true, Cells.Count: >= FewestCells }).ToList();
        Outlines = [.. good.Where(static outline => outline is { Rooms.Count: 1, IsWhole: true, IsDecided: true })
            .DistinctBy(static outline => string.Join(' ', outline.Cells))];
        Chambers = [.. good.Where(static outline => outline.Rooms.Count > 1 && (outline.IsSymmetric || outline.HasEvenRooms))
            .Where(static outline => outline.Rooms.All(static room => room.Count >= SmallestRoom))];
        var open = Outline.Of(LayoutReader.Read($"layout open\n{string.Concat(Enumerable.Repeat(Room + "\n", 9))}", "")[0]).Single();
        List<Part> terrains = [.. sources.Parts.Values.Where(static part => part.Kind == PartKind.Terrain)];
        var order = sources.Parts.Values.FirstOrDefault(static part => part.Kind == PartKind.Order);
        Parts = [.. sources.Parts.Values.Where(static part => Path.GetFileName(part.Source.File) != RetiredFile).Select(Stocked)];

        StockedPart Stocked(Part part)
        {
            var facts = FactsWithGoal(part);
            var tasks = facts?.IsTimed == true ? TaskKinds.Clock : TaskKinds.None;
            if (part.Asks && facts is not null)
                tasks = Tasks.Of(facts);
            return new(part, facts?.Held ?? [], tasks) { IsSurprise = Path.GetFileName(part.Source.File) == SurpriseFile };
        }

        // Null for one that brings no elements. A part without a goal borrows one.
        LevelFacts? FactsWithGoal(Part part)
        {
            if (part.Asks)
                return FactsOf(part);
            return order is null || part.Kind is PartKind.Terrain or PartKind.Picture ? null : FactsOf(part, order);
        }

        // On the first outline and terrain with room for it.
        LevelFacts? FactsOf(params Part[] parts)
        {
            var outlines = parts[0].JoinsRooms ? Chambers.Where(outline => outline.HasOpenRooms == parts[0].HasFence) : [open];
            foreach (var outline in outlines)
            {
                foreach (var terrain in terrains)
                {
                    try
                    {
                        return sources.FactsOf(Assembly.Of(outline, [terrain, .. parts]));
                    }
                    catch (SourceException) when (outline != open || terrain != terrains[^1])
                    {
                    }
                }
            }
            return null;
        }
    }

    /// <summary>The outlines of one room that are large enough, each shape once.</summary>
    public IReadOnlyList<Outline> Outlines { get; }

    /// <summary>The figures of several rooms.</summary>
    public IReadOnlyList<Outline> Chambers { get; }

    public IReadOnlyList<StockedPart> Parts { get; }

    /// <param name="known">The level up to which the player knows the elements.</param>
    public IEnumerable<StockedPart> Of(PartKind kind, int known)
        => Parts.Where(part => part.Kind == kind && part.FirstLevel <= known && !part.IsSurprise);

    /// <summary>Whatever walls can be made of.</summary>
    public IEnumerable<ElementInfo> WallsAt(int known)
        => Of(PartKind.Wall, known).Select(static part => part.Main).OfType<ElementInfo>().Distinct();

    /// <summary>What a level that is about the element asks for.</summary>
    public TaskKinds TaskOf(ElementInfo element)
        => Parts.FirstOrDefault(part => part.Main == element && part.Tasks != TaskKinds.None)?.Tasks ?? TaskKinds.None;

    /// <summary>Null when there is none.</summary>
    public StockedPart? Any(PartKind kind, int known, Chance chance, Func<StockedPart, bool>? fits = null)
        => Of(kind, known).Where(part => fits?.Invoke(part) != false).ToList() is { Count: > 0 } parts ? chance.Pick(parts) : null;
}
