using Tundrelle.Game;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>A level that a command was asked to play.</summary>
internal sealed record LevelChoice(string Name, int Number, LevelDocument Document)
{
    private const string SampleFolder = "samples/";

    /// <exception cref="LevelDocumentException">The game refuses the level.</exception>
    public static LevelChoice OfFile(string file) => Read(Path.GetFileNameWithoutExtension(file), 1, File.ReadAllText(file), file);

    /// <inheritdoc cref="OfFile"/>
    public static LevelChoice OfNumber(int number) => Shipped(number) ?? throw new UsageException($"There is no level {number}.");

    /// <summary>The level of a recording that was read from that file.</summary>
    public static LevelChoice Of(Recording recording, string file)
        => recording.LevelNumber is { } number ? OfNumber(number) : OfFile(recording.LevelFile(file)!);

    /// <summary>All levels that ship with the game, in order.</summary>
    public static IEnumerable<LevelChoice> AllShipped()
    {
        for (int number = 1; Shipped(number) is { } level; number++)
            yield return level;
    }

    /// <summary>The sample levels of the elements, by name.</summary>
    public static IEnumerable<LevelChoice> AllSamples() =>
        from path in ShippedContent.All.Files.Paths
        where path.StartsWith(SampleFolder, StringComparison.OrdinalIgnoreCase)
        orderby path
        select Read(path, 1, ShippedContent.All.Files.ReadText(path)!, path + ".xml");

    private static LevelChoice? Shipped(int number)
    {
        var (bundle, name) = (new LevelBundle(ShippedContent.All.Files, AssetBundleLoader.NormalLevels), $"Level-{number}");
        return bundle.ReadText(name) is { } text ? Read(name, number, text, bundle.FileOf(name)) : null;
    }

    private static LevelChoice Read(string name, int number, string text, string file)
    {
        var document = LevelDocument.Read(text, file);
        LevelSupport.Check(document, file);
        return new LevelChoice(name, number, document);
    }
}
