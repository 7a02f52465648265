using System.CommandLine;

namespace Tundrelle.Play.Games;

/// <summary>The two options that name a level, for any command that plays one.</summary>
internal sealed class LevelOptions
{
    public LevelOptions(Command command)
    {
        command.Add(Level);
        command.Add(File);
    }

    public Option<int?> Level { get; } = new("--level") { Description = "The number of a shipped level" };

    public Option<string> File { get; } = new("--file") { Description = "The path of a level document" };

    /// <summary>The level that was named, or null.</summary>
    public LevelChoice? Find(ParseResult arguments) => (arguments.GetValue(Level), arguments.GetValue(File)) switch
    {
        (null, null) => null,
        ({ } number, null) => LevelChoice.OfNumber(number),
        (null, { } file) => LevelChoice.OfFile(file),
        _ => throw new UsageException("--level and --file exclude each other."),
    };

    public LevelChoice Require(ParseResult arguments) => Find(arguments) ?? throw new UsageException("Name a level with --level N or --file PATH.");
}
