using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Replays;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Games;

/// <summary>A level that a command was asked to play.</summary>
internal sealed record LevelChoice(string Name, int Number, LevelDocument Document)
{
    /// <summary>Its place in the game; null for a sample and any other file.</summary>
    public Slot? Slot { get; private init; }

    /// <exception cref="LevelDocumentException">The game refuses the level.</exception>
    public static LevelChoice OfFile(string file) => Read(Path.GetFileNameWithoutExtension(file), 1, File.ReadAllText(file), file);

    /// <inheritdoc cref="OfFile"/>
    public static LevelChoice OfNumber(int number)
        => Of(LevelSet.Normal, LevelSet.Normal.Slots.ElementAtOrDefault(number - 1) ?? throw new UsageException($"There is no level {number}."));

    /// <inheritdoc cref="OfFile"/>
    public static LevelChoice Of(LevelSet set, Slot slot)
    {
        var bundle = new LevelBundle(ShippedContent.All.Files, set.Bundle);
        string text = bundle.ReadText(slot.FileName) ?? throw new UsageException($"There is no level {slot.Name}.");
        return Read(slot.FileName, slot.Number, text, bundle.FileOf(slot.FileName)).At(slot);
    }

    /// <summary>The level of a recording that was read from that file.</summary>
    public static LevelChoice Of(Recording recording, string file)
        => recording.LevelNumber is { } number ? OfNumber(number) : OfFile(recording.LevelFile(file)!);

    /// <inheritdoc cref="OfFile"/>
    public static LevelChoice OfRecipe(Recipe recipe) => Read($"{recipe.Filling}", 1, LevelComposer.Compose(recipe).ToString(), $"{recipe.Filling}");

    /// <summary>The level as it is played in that place.</summary>
    public LevelChoice At(Slot slot) => this with { Number = slot.Number, Slot = slot };

    /// <summary>The sample levels of the elements, by name.</summary>
    public static IEnumerable<LevelChoice> AllSamples() =>
        from path in SamplePaths(ShippedContent.All.Files)
        select Read(path, 1, ShippedContent.All.Files.ReadText(path)!, path + ".xml");

    public static IEnumerable<string> SamplePaths(ResourceLibrary files)
        => files.Paths.Where(static path => path.StartsWith("samples/", StringComparison.OrdinalIgnoreCase)).Order();

    /// <inheritdoc cref="OfFile"/>
    public static LevelChoice Read(string name, int number, string text, string file)
    {
        var document = LevelDocument.Read(text, file);
        LevelSupport.Check(document, file);
        return new LevelChoice(name, number, document);
    }
}
