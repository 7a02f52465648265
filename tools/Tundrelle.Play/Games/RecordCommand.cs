using System.CommandLine;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Records games of the simple player; replaying them detects changes to the rules.</summary>
internal sealed class RecordCommand : Verb
{
    private readonly Argument<string[]> _files = new("files") { Description = "Recorded games to record again, with their own level and seed" };
    private readonly LevelOptions _level;
    private readonly Option<string> _to = new("--to") { Description = "The file to write" };
    private readonly Option<int> _seed = Seed();
    private readonly Option<bool> _powers = new("--powers") { Description = "Also use the powers that a new player has" };

    public RecordCommand() : base("record", "Plays a game and writes its moves and hashes")
    {
        Add(_files);
        _level = new LevelOptions(this);
        Add(_to);
        Add(_seed);
        Add(_powers);
    }

    protected override int Run(ParseResult arguments)
    {
        string[] files = arguments.GetValue(_files) ?? [];
        foreach (string file in files)
        {
            var old = Recording.Read(file);
            Write(Recorder.Record(LevelChoice.Of(old, file), old.Level, old.Seed, old.UsesPowers), file);
        }
        if (files.Length > 0)
            return 0;
        string to = arguments.GetValue(_to) ?? throw new UsageException("Name the file to write with --to.");
        var level = _level.Require(arguments);
        string name = arguments.GetValue(_level.File) is { } document
            ? Path.GetRelativePath(Path.GetDirectoryName(Path.GetFullPath(to))!, Path.GetFullPath(document)) : $"{level.Number}";
        Write(Recorder.Record(level, name, (ulong)arguments.GetValue(_seed), arguments.GetValue(_powers)), to);
        return 0;
    }

    private static void Write(Recording recording, string file)
    {
        recording.Write(file);
        Console.WriteLine($"{file}: {recording.Moves.Count} moves");
    }
}
