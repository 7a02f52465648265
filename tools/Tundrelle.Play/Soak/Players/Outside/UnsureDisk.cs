using Tundrelle.Engine.Storage;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>
/// What one run of the program sees of a folder whose disk may refuse writes. As with the real one, refused transactions wait for
/// the next write, refused single files are given up, and a kill loses what waits.
/// </summary>
internal sealed class UnsureDisk(MemoryStore disk, Trouble trouble) : IStore
{
    private readonly Dictionary<string, StoredFile> _waiting = new(StringComparer.Ordinal);

    public bool HasFailed => !IsSafe;

    public bool IsSafe => _waiting.Count == 0;

    public byte[]? Read(string name) => _waiting.TryGetValue(name, out var file) ? file.Content.Value : disk.Read(name);

    public void Write(string name, byte[] content)
    {
        if (MayWrite())
            disk.Write(name, content);
    }

    public void WriteTogether(IReadOnlyList<StoredFile> files)
    {
        foreach (var file in files)
            _waiting[file.Name] = file;
        Flush();
    }

    public void Delete(string name)
    {
        _waiting.Remove(name);
        if (MayWrite())
            disk.Delete(name);
    }

    public bool Exists(string name) => _waiting.ContainsKey(name) || disk.Exists(name);

    public IReadOnlyList<string> List(string folder)
        => [.. disk.List(folder).Union(_waiting.Keys.Where(name => name.StartsWith(folder, StringComparison.Ordinal))).Order(StringComparer.Ordinal)];

    public void DeleteFolder(string folder)
    {
        foreach (string name in List(folder))
            Delete(name);
    }

    public void Flush()
    {
        if (_waiting.Count == 0 || !MayWrite())
            return;
        disk.WriteTogether([.. _waiting.Values]);
        _waiting.Clear();
    }

    private bool MayWrite() => !trouble.Hits(Port.Disk);
}
