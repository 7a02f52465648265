using System.Collections.Concurrent;

namespace Tundrelle.Engine.Animation;

/// <summary>All clips that ship with the game, in sheets found by path without extension. Shared by all worlds.</summary>
public sealed class ClipLibrary
{
    private readonly Dictionary<string, string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentDictionary<string, ClipSheet> _read = new(StringComparer.OrdinalIgnoreCase);

    public ClipLibrary(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (string file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories))
            _files.Add(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'), file);
    }

    public static ClipLibrary Empty { get; } = new("");

    public IEnumerable<string> Names => _files.Keys;

    /// <summary>The sheet of that name, or null when there is none.</summary>
    public ClipSheet? Find(string sheet) => _read.TryGetValue(sheet, out var known) ? known
        : _files.TryGetValue(sheet, out string? file) ? _read.GetOrAdd(sheet, name => ClipReader.Read(name, file))
        : null;

    /// <summary>The clip written as "sheet/clip", or null when there is none.</summary>
    public Clip? FindClip(string path)
    {
        int slash = path.LastIndexOf('/');
        return slash < 0 ? null : Find(path[..slash])?.Find(path[(slash + 1)..]);
    }
}
