using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>A part and the elements that it brings.</summary>
internal sealed record StockedPart(Part Part, IReadOnlyList<ElementInfo> Elements)
{
    public PartKind Kind => Part.Kind;

    /// <summary>The first level on which a player knows all that it brings.</summary>
    public int FirstLevel { get; } = Elements.Count > 0 ? Elements.Max(static element => element.FirstLevel) : 1;

    /// <summary>What the part is about; null for jelly and specials.</summary>
    public ElementInfo? Main => Elements.Where(static element => element.Name != "jelly").MaxBy(static element => element.FirstLevel);
}

/// <summary>All parts and outlines from which boards are made.</summary>
internal sealed class Stock
{
    private const int FewestCells = 46;
    private const string Room = ". . . . . . . . .";

    /// <summary>Its parts are kept only for the levels that have them.</summary>
    private const string RetiredFile = "retired.part";

    public Stock(LevelSources sources)
    {
        Outlines = [.. sources.Outlines.Values.Where(static outline => outline is { IsWhole: true, IsTidy: true, IsDecided: true, IsSeemly: true, Cells.Count: >= FewestCells })
            .DistinctBy(static outline => string.Join(' ', outline.Cells))];
        var open = Outline.Of(LayoutReader.Read($"layout open\n{string.Concat(Enumerable.Repeat(Room + "\n", 9))}", "")[0]).Single();
        List<Part> terrains = [.. sources.Parts.Values.Where(static part => part.Kind == PartKind.Terrain)];
        var order = sources.Parts.Values.FirstOrDefault(static part => part.Kind == PartKind.Order);
        Parts = [.. sources.Parts.Values.Where(static part => Path.GetFileName(part.Source.File) != RetiredFile).Select(part => new StockedPart(part, ElementsOf(part)))];

        // On the first terrain with room for it.
        IReadOnlyList<ElementInfo> ElementsOf(Part part)
        {
            if (order is null || part.Kind is PartKind.Terrain or PartKind.Order or PartKind.Picture)
                return [];
            foreach (var terrain in terrains)
            {
                try
                {
                    return sources.FactsOf(Assembly.Of(open, [terrain, part, order])).Held;
                }
                catch (SourceException) when (terrain != terrains[^1])
                {
                }
            }
            return [];
        }
    }

    /// <summary>Those of a good size, each shape once.</summary>
    public IReadOnlyList<Outline> Outlines { get; }

    public IReadOnlyList<StockedPart> Parts { get; }

    public IEnumerable<StockedPart> Of(PartKind kind, int known) => Parts.Where(part => part.Kind == kind && part.FirstLevel <= known);

    /// <summary>Null when there is none.</summary>
    public StockedPart? Any(PartKind kind, int known, Chance chance, Func<StockedPart, bool>? fits = null)
        => Of(kind, known).Where(part => fits?.Invoke(part) != false).ToList() is { Count: > 0 } parts ? chance.Pick(parts) : null;
}
