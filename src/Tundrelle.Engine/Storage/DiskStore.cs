using System.Collections.Concurrent;

namespace Tundrelle.Engine.Storage;

/// <summary>
/// Files in a folder, written in order by a thread of their own so that no frame waits for the disk. Each file is written
/// beside its old copy and then takes its place, so a crash leaves one of the two whole.
/// </summary>
public sealed class DiskStore : IStore, IDisposable
{
    private const string Unfinished = ".part";

    private readonly string _folder;
    private readonly ConcurrentDictionary<string, Pending> _pending = new(StringComparer.Ordinal);
    private readonly BlockingCollection<Pending> _queue = [];
    private readonly Thread _writer;
    private readonly IDisposable _lock;

    /// <param name="folder">Made when it is missing.</param>
    /// <exception cref="FolderInUseException" />
    public DiskStore(string folder)
    {
        _folder = Path.GetFullPath(folder);
        Directory.CreateDirectory(_folder);
        _lock = FolderLock.Take(_folder);
        _writer = new Thread(WriteQueue) { IsBackground = true, Name = "files" };
        _writer.Start();
    }

    public byte[]? Read(string name)
    {
        name = StoreNames.Normal(name);
        if (_pending.TryGetValue(name, out var pending))
            return pending.Content;
        string path = PathOf(name);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public void Write(string name, byte[] content) => Put(name, content);

    public void Delete(string name) => Put(name, null);

    public bool Exists(string name)
    {
        name = StoreNames.Normal(name);
        return _pending.TryGetValue(name, out var pending) ? pending.Content is not null : File.Exists(PathOf(name));
    }

    public IReadOnlyList<string> List(string folder)
    {
        Flush();
        string start = StoreNames.Folder(folder);
        string root = Path.Combine(_folder, start);
        if (!Directory.Exists(root))
            return [];
        return Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
            .Where(static path => !path.EndsWith(Unfinished, StringComparison.Ordinal))
            .Select(path => Path.GetRelativePath(_folder, path).Replace('\\', '/'))
            .Where(static name => name != FolderLock.FileName)
            .Order(StringComparer.Ordinal).ToList();
    }

    public void DeleteFolder(string folder)
    {
        foreach (string name in List(folder))
            Delete(name);
    }

    public DateTime? WrittenAt(string name)
    {
        Flush();
        string path = PathOf(StoreNames.Normal(name));
        return File.Exists(path) ? File.GetLastWriteTimeUtc(path) : null;
    }

    public void Flush()
    {
        using var done = new ManualResetEventSlim();
        if (_queue.IsAddingCompleted)
            return;
        _queue.Add(new Pending("", null, done));
        done.Wait();
    }

    public void Dispose()
    {
        if (_queue.IsAddingCompleted)
            return;
        _queue.CompleteAdding();
        _writer.Join();
        _lock.Dispose();
    }

    private void Put(string name, byte[]? content)
    {
        var pending = new Pending(StoreNames.Normal(name), content, null);
        _pending[pending.Name] = pending;
        _queue.Add(pending);
    }

    private void WriteQueue()
    {
        foreach (var pending in _queue.GetConsumingEnumerable())
        {
            if (pending.Done is { } done)
            {
                done.Set();
                continue;
            }
            try
            {
                Carry(pending);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Console.Error.WriteLine($"error: {pending.Name} could not be saved: {error.Message}");
            }
            // A newer version may be waiting already; only our own entry may go.
            _pending.TryRemove(KeyValuePair.Create(pending.Name, pending));
        }
    }

    private void Carry(Pending pending)
    {
        string path = PathOf(pending.Name);
        if (pending.Content is null)
        {
            File.Delete(path);
            return;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write))
        {
            file.Write(pending.Content);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + Unfinished, path, overwrite: true);
    }

    private string PathOf(string name) => Path.Combine(_folder, name);

    private sealed record Pending(string Name, byte[]? Content, ManualResetEventSlim? Done);
}
