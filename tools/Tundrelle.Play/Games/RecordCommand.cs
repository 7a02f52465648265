using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Keeps games of the simple player, so that later changes of the rules show.</summary>
internal sealed class RecordCommand : ICommand
{
    public string Name => "record";

    public string Help => "--level N|--file PATH --to FILE [--seed S]   plays a game and writes its moves and hashes; or FILE...   plays recorded games anew";

    public int Run(string[] arguments)
    {
        var options = new Options(arguments, takesWords: true);
        foreach (string file in options.Words)
        {
            var old = Recording.Read(file);
            Write(Recorder.Record(LevelChoice.Of(old, file), old.Level, old.Seed), file);
        }
        if (options.Words.Count > 0)
            return 0;
        string to = options.Text("to") ?? throw new UsageException("Name the file to write with --to.");
        string level = options.Text("file") is { } document
            ? Path.GetRelativePath(Path.GetDirectoryName(Path.GetFullPath(to))!, Path.GetFullPath(document)) : options.Text("level") ?? "";
        Write(Recorder.Record(LevelChoice.From(options), level, (ulong)options.Number("seed", 1)), to);
        return 0;
    }

    private static void Write(Recording recording, string file)
    {
        recording.Write(file);
        Console.WriteLine($"{file}: {recording.Moves.Count} moves");
    }
}
