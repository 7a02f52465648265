namespace Tundrelle.Play.Games;

/// <summary>Keeps a game of the simple player, so that later changes of the rules show.</summary>
sealed class RecordCommand : ICommand
{
    public string Name => "record";

    public string Help => "--level N|--file PATH --to FILE [--seed S]   plays a game and writes its moves and hashes";

    public int Run(string[] arguments)
    {
        var options = new Options(arguments);
        string to = options.Text("to") ?? throw new UsageException("Name the file to write with --to.");
        string name = options.Text("file") is { } file
            ? Path.GetRelativePath(Path.GetDirectoryName(Path.GetFullPath(to))!, Path.GetFullPath(file)) : options.Text("level") ?? "";
        var recording = Recording.Make(LevelChoice.From(options), name, (ulong)options.Number("seed", 1));
        recording.Write(to);
        Console.WriteLine($"{to}: {recording.Moves.Count} moves");
        return 0;
    }
}
