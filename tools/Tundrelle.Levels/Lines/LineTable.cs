using System.Collections.Concurrent;

namespace Tundrelle.Levels.Lines;

/// <summary>The checked-in lines of one set of levels. Several threads may put lines.</summary>
public sealed class LineTable
{
    private readonly LevelSet _set;
    private readonly ConcurrentDictionary<string, LevelLine> _lines = [];

    /// <summary>Reads the file; a missing one is an empty table.</summary>
    /// <exception cref="SourceException" />
    public LineTable(LevelSet set, string path)
    {
        (_set, Path) = (set, path);
        var names = set.Slots.Select(static slot => slot.Name).ToHashSet();
        foreach (var line in SourceLine.Of(File.Exists(path) ? File.ReadAllText(path) : "", path).Select(LevelLine.Read))
        {
            if (!names.Contains(line.Level))
                throw line.Source!.Fault($"the game asks for no level {line.Level}");
            if (!_lines.TryAdd(line.Level, line))
                throw line.Source!.Fault($"level {line.Level} has two lines");
        }
    }

    public string Path { get; }

    public LevelLine? Of(Slot slot) => _lines.GetValueOrDefault(slot.Name);

    public void Put(LevelLine line) => _lines[line.Level] = line;

    /// <summary>Replaces the file as a whole, so that an interrupted run leaves a sound table.</summary>
    public void Save()
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(Path)!);
        File.WriteAllText(Path + ".new", string.Concat(_set.Slots.Select(Of).OfType<object>().Prepend(LevelLine.Heading).Select(static line => $"{line}\n")));
        File.Move(Path + ".new", Path, overwrite: true);
    }
}
