using Tundrelle.Game;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>A level that a command was asked to play.</summary>
internal sealed record LevelChoice(string Name, int Number, LevelDocument Document)
{
    private const string Folder = "level-normal/Level-";

    /// <summary>The level that --level or --file names.</summary>
    public static LevelChoice From(Options options)
    {
        if (options.Text("file") is { } file)
            return new LevelChoice(Path.GetFileNameWithoutExtension(file), 1, LevelDocument.Read(System.IO.File.ReadAllText(file), file));
        int number = options.Number("level", 0);
        return Shipped(number) ?? throw new UsageException(number == 0 ? "Name a level with --level N or --file PATH." : $"There is no level {number}.");
    }

    /// <summary>The level of a recorded game: a number names a shipped one, anything else a document beside the recording.</summary>
    public static LevelChoice Of(Recording recording, string file)
        => From(new Options(recording.LevelFile(file) is { } document ? ["--file", document] : ["--level", recording.Level]));

    /// <summary>All levels that ship with the game, in order.</summary>
    public static IEnumerable<LevelChoice> AllShipped()
    {
        for (int number = 1; Shipped(number) is { } level; number++)
            yield return level;
    }

    private static LevelChoice? Shipped(int number)
    {
        string path = Folder + number;
        return ShippedContent.All.Files.ReadText(path) is { } text
            ? new LevelChoice($"Level-{number}", number, LevelDocument.Read(text, path + ".xml")) : null;
    }
}
