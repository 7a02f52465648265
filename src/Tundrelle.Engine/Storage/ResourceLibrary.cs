using System.Collections.Concurrent;

namespace Tundrelle.Engine.Storage;

/// <summary>
/// The files that ship with the game, found by path without extension ("Locales/strings-en"), whatever the case.
/// They never change while a program runs, so all worlds share one library.
/// </summary>
public sealed class ResourceLibrary
{
    private readonly Dictionary<string, string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentDictionary<string, object?> _parsed = new(StringComparer.OrdinalIgnoreCase);

    public static ResourceLibrary Empty { get; } = new();

    private ResourceLibrary() { }

    /// <summary>Indexes the files below several folders; for equal paths the first folder wins.</summary>
    public ResourceLibrary(params IEnumerable<string> roots)
    {
        foreach (string root in roots.Where(Directory.Exists))
        {
            foreach (string file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                _files.TryAdd(Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/'), file);
        }
    }

    public IEnumerable<string> Paths => _files.Keys;

    /// <summary>A library of these files and those below another folder, which win for equal paths.</summary>
    public ResourceLibrary With(string root)
    {
        var both = new ResourceLibrary(root);
        foreach (var (path, file) in _files)
            both._files.TryAdd(path, file);
        return both;
    }

    public bool Has(string path) => _files.ContainsKey(path);

    /// <summary>Where the file lies, or null when there is none.</summary>
    public string? FileOf(string path) => _files.GetValueOrDefault(path);

    public byte[]? Read(string path) => _files.TryGetValue(path, out string? file) ? File.ReadAllBytes(file) : null;

    public string? ReadText(string path) => _files.TryGetValue(path, out string? file) ? File.ReadAllText(file) : null;

    /// <summary>The parsed form of a file, cached and shared by all worlds; it must not be modified.</summary>
    public T? Parsed<T>(string path, Func<string, string, T> parse) where T : class => Opened(path, file => parse(File.ReadAllText(file), file));

    /// <summary>The parsed form of a file that is not text, cached and shared by all worlds. <paramref name="open"/> gets its full path.</summary>
    public T? Opened<T>(string path, Func<string, T?> open) where T : class
    {
        if (!_files.TryGetValue(path, out string? file))
            return null;
        return (T?)_parsed.GetOrAdd($"{typeof(T).Name}:{path}", _ => open(file));
    }
}
