namespace Tundrelle.Engine.Storage;

/// <summary>An in-memory store, for tests, batch runs and games that must leave the player's own alone.</summary>
public sealed class MemoryStore : IStore
{
    /// <summary>Guarded by itself, because documents are read ahead in the background.</summary>
    private readonly SortedDictionary<string, Lazy<byte[]>> _files = new(StringComparer.Ordinal);

    public bool HasFailed => false;

    /// <summary>False for a game whose changes are not to last.</summary>
    public bool IsSafe { get; init; } = true;

    public byte[]? Read(string name)
    {
        Lazy<byte[]>? content;
        lock (_files)
            _files.TryGetValue(StoreNames.Normal(name), out content);
        return content?.Value;
    }

    public void Write(string name, byte[] content) => WriteTogether([new(name, new(content))]);

    public void WriteTogether(IReadOnlyList<StoredFile> files)
    {
        lock (_files)
        {
            foreach (var file in files)
                _files[StoreNames.Normal(file.Name)] = file.Content;
        }
    }

    public void Delete(string name)
    {
        lock (_files)
            _files.Remove(StoreNames.Normal(name));
    }

    public bool Exists(string name)
    {
        lock (_files)
            return _files.ContainsKey(StoreNames.Normal(name));
    }

    public IReadOnlyList<string> List(string folder)
    {
        string start = StoreNames.Folder(folder);
        lock (_files)
            return _files.Keys.Where(name => name.StartsWith(start, StringComparison.Ordinal)).ToList();
    }

    public void DeleteFolder(string folder)
    {
        foreach (string name in List(folder))
            Delete(name);
    }

    public void Flush() { }
}
