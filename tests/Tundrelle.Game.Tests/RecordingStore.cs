using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Tests;

/// <summary>A data folder in memory that can keep what a kill after each of its writes would leave behind.</summary>
internal sealed class RecordingStore : IStore
{
    private readonly MemoryStore _files = new();
    private List<IStore>? _states;

    public bool HasFailed { get; set; }

    public bool IsSafe { get; set; } = true;

    public static MemoryStore Copy(IStore folder)
    {
        var copy = new MemoryStore();
        foreach (string name in folder.List(""))
            copy.Write(name, folder.Read(name)!);
        return copy;
    }

    /// <returns>The folder as it stood before the work and after each write of it.</returns>
    public List<IStore> Record(Action work)
    {
        var states = _states = [Copy(_files)];
        work();
        _states = null;
        return states;
    }

    public void Write(string name, byte[] content) => Change(() => _files.Write(name, content));

    public void WriteTogether(IReadOnlyList<StoredFile> files) => Change(() => _files.WriteTogether(files));

    public void Delete(string name) => Change(() => _files.Delete(name));

    public void DeleteFolder(string folder) => Change(() => _files.DeleteFolder(folder));

    public byte[]? Read(string name) => _files.Read(name);

    public bool Exists(string name) => _files.Exists(name);

    public IReadOnlyList<string> List(string folder) => _files.List(folder);

    public void Flush() { }

    private void Change(Action change)
    {
        change();
        _states?.Add(Copy(_files));
    }
}
