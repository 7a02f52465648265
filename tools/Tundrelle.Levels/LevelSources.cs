using System.Xml;
using System.Xml.Linq;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Levels;

/// <summary>The folder content/levels: the table of elements, the layouts, the lines and the hand-made levels.</summary>
public sealed class LevelSources
{
    private readonly string _folder;
    private readonly Dictionary<LevelSet, LineTable> _lines;

    /// <exception cref="SourceException" />
    public LevelSources(string folder)
    {
        _folder = folder;
        string elements = Path.Combine(folder, ElementInfo.TableFile);
        Elements = ElementInfo.ReadTable(File.ReadAllText(elements), elements);
        List<Layout> layouts = [.. Directory.GetFiles(Path.Combine(folder, "layouts"), "*.layout").Order(StringComparer.Ordinal)
            .SelectMany(static file => LayoutReader.Read(File.ReadAllText(file), file))];
        if (layouts.GroupBy(static layout => layout.Name).FirstOrDefault(static same => same.Count() > 1) is { } twins)
            throw twins.Last().Source.Fault($"{twins.First().Source.File} has a layout {twins.Key} too");
        Parts = ReadParts(Path.Combine(folder, "parts"));
        Outlines = layouts.SelectMany(Outline.Of).ToDictionary(static outline => outline.Name);
        _lines = LevelSet.All.ToDictionary(static set => set, set => new LineTable(set, Path.Combine(folder, "lines", set.Name + ".tsv")));
    }

    public IReadOnlyList<ElementInfo> Elements { get; }

    /// <summary>The parts that fit any outline, by name.</summary>
    public IReadOnlyDictionary<string, Part> Parts { get; }

    /// <summary>The outlines that the layouts give, by name.</summary>
    public IReadOnlyDictionary<string, Outline> Outlines { get; }

    public LineTable Lines(LevelSet set) => _lines[set];

    /// <summary>Null for a hand-made level, and when the layout or a part is gone.</summary>
    /// <exception cref="SourceException" />
    public Filling? FillingOf(LevelLine line) => line.Filling is null ? null : FillingOf(line.Filling);

    /// <summary>The board of that name, as in "hourglass/vault+jam+jars".</summary>
    /// <exception cref="SourceException">The outline has no room for a part.</exception>
    public Filling? FillingOf(string name)
    {
        if (name.Split('/') is not [var outline, var parts] || !Outlines.TryGetValue(outline, out var shape))
            return null;
        var found = parts.Split(Assembly.Joint).Select(Parts.GetValueOrDefault).ToList();
        return found.Contains(null) ? null : Assembly.Of(shape, found!);
    }

    /// <summary>The path of a level's hand-made file, or null when it has none.</summary>
    public string? HandMade(LevelSet set, Slot slot) => Path.Combine(_folder, set.Bundle, slot.FileName + ".xml") is var file && File.Exists(file) ? file : null;

    public Difficulty DifficultyOf(LevelSet set, Slot slot) => Lines(set).Of(slot)?.Difficulty ?? slot.Difficulty;

    public LevelFacts FactsOf(XElement level) => new(level, Elements);

    /// <exception cref="SourceException" />
    public LevelFacts FactsOf(Filling filling) => FactsOf(LevelComposer.Compose(Recipe.Plain(filling, filling.UsualColors)));

    /// <summary>The hand-made file of a level if there is one, else what its line makes.</summary>
    /// <exception cref="SourceException" />
    public XElement Level(LevelSet set, Slot slot)
    {
        if (HandMade(set, slot) is { } file)
            return ReadFile(file);
        var table = Lines(set);
        return LevelComposer.Compose(table.Of(slot) is { Filling: not null } line ? RecipeOf(line)
            : throw new SourceLine(table.Path, 1, "").Fault($"level {slot.Name} has neither a hand-made file nor a layout"));
    }

    /// <exception cref="SourceException" />
    public Recipe RecipeOf(LevelLine line)
    {
        var source = line.Source ?? new SourceLine(line.Level, 1, "");
        var filling = FillingOf(line) ?? throw source.Fault($"there is no filling {line.Filling}");
        return line.Colors.Count < filling.FewestColors ? throw source.Fault($"{filling} needs {filling.FewestColors} colours")
            : new(filling, line.Colors) { IsMirrored = line.IsMirrored, Size = line.Size, Limit = line.Limit, Stars = line.Stars };
    }

    private static Dictionary<string, Part> ReadParts(string folder)
    {
        var parts = new Dictionary<string, Part>();
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.part").Order(StringComparer.Ordinal).ToArray() : [])
        {
            foreach (var part in Part.Read(File.ReadAllText(file), file))
            {
                if (!parts.TryAdd(part.Name, part))
                    throw part.Source.Fault($"there are two parts named {part.Name}");
            }
        }
        return parts;
    }

    private static XElement ReadFile(string file)
    {
        try
        {
            return XElement.Load(file);
        }
        catch (XmlException error)
        {
            throw new SourceLine(file, error.LineNumber, "").Fault(error.Message);
        }
    }
}
