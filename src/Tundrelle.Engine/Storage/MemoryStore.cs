namespace Tundrelle.Engine.Storage;

/// <summary>An in-memory store, for tests and batch runs.</summary>
public sealed class MemoryStore : IStore
{
    private readonly SortedDictionary<string, Lazy<byte[]>> _files = new(StringComparer.Ordinal);

    public bool HasFailed => false;

    public bool IsSafe => true;

    public byte[]? Read(string name) => _files.TryGetValue(StoreNames.Normal(name), out var content) ? content.Value : null;

    public void Write(string name, byte[] content) => WriteTogether([new(name, new(content))]);

    public void WriteTogether(IReadOnlyList<StoredFile> files)
    {
        foreach (var file in files)
            _files[StoreNames.Normal(file.Name)] = file.Content;
    }

    public void Delete(string name) => _files.Remove(StoreNames.Normal(name));

    public bool Exists(string name) => _files.ContainsKey(StoreNames.Normal(name));

    public IReadOnlyList<string> List(string folder)
    {
        string start = StoreNames.Folder(folder);
        return _files.Keys.Where(name => name.StartsWith(start, StringComparison.Ordinal)).ToList();
    }

    public void DeleteFolder(string folder)
    {
        foreach (string name in List(folder))
            _files.Remove(name);
    }

    public void Flush() { }
}
