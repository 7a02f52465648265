using Tundrelle.Game;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>A level that a command was asked to play.</summary>
internal sealed record LevelChoice(string Name, int Number, LevelDocument Document)
{
    private const string Folder = "level-normal/Level-";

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

    private static LevelChoice? Shipped(int number)
    {
        string path = Folder + number;
        return ShippedContent.All.Files.ReadText(path) is { } text ? Read($"Level-{number}", number, text, path + ".xml") : null;
    }

    private static LevelChoice Read(string name, int number, string text, string file)
    {
        var document = LevelDocument.Read(text, file);
        LevelSupport.Check(document, file);
        return new LevelChoice(name, number, document);
    }
}
