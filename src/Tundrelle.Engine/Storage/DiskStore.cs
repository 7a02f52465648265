using System.Collections.Concurrent;

namespace Tundrelle.Engine.Storage;

/// <summary>
/// Files in a folder, written by a background thread so that no frame waits for the disk. Of several waiting versions of a file only
/// the newest is written. Waiting transactions are merged into one; a failed one is tried again every few seconds and with each write or
/// flush, since the disk may have room again and other programs hold a file only for a moment.
/// </summary>
public sealed class DiskStore : IStore, IDisposable
{
    private const int RetryMilliseconds = 2000;

    /// <summary>The end of the program waits this long for a save that fails, which is tried once more in that time.</summary>
    private const int PatienceMilliseconds = RetryMilliseconds + 500;

    /// <summary>Others may have put a folder there that the player may not open.</summary>
    private static readonly EnumerationOptions s_allReadable
        = new() { RecurseSubdirectories = true, IgnoreInaccessible = true, AttributesToSkip = FileAttributes.None };

    private readonly string _folder;
    private readonly FolderWriter _disk;
    private readonly IDisposable _folderLock;
    private readonly Thread _writer;

    /// <summary>What is not on the disk yet, oldest first. Guarded by itself.</summary>
    private readonly OrderedDictionary<string, Pending> _pending = new(StringComparer.Ordinal);

    /// <summary>Each item starts a round of writing; an event is set when its round is over.</summary>
    private readonly BlockingCollection<ManualResetEventSlim?> _rounds = [];

    private readonly HashSet<string> _reported = [];
    private volatile bool _hasFailed;

    /// <param name="folder">Made when it is missing.</param>
    /// <exception cref="FolderInUseException" />
    public DiskStore(string folder)
    {
        _folder = Path.GetFullPath(folder);
        Directory.CreateDirectory(_folder);
        _folderLock = FolderLock.Take(_folder);
        _disk = new FolderWriter(_folder);
        _disk.CompleteTransaction();
        _writer = new Thread(WriteRounds) { IsBackground = true, Name = "files" };
        _writer.Start();
    }

    public bool HasFailed => _hasFailed;

    public bool IsSafe
    {
        get
        {
            lock (_pending)
                return _pending.Count == 0;
        }
    }

    /// <summary>
    /// Makes sure that each of these files, or else its copy, can be opened. Call it before a world begins: it would take them for lost,
    /// and what the player does in it would not last.
    /// </summary>
    /// <exception cref="IOException">Another program holds both.</exception>
    /// <exception cref="UnauthorizedAccessException">Both belong to another user of the machine.</exception>
    public static void RequireAccess(string folder, IEnumerable<string> names)
    {
        foreach (string path in names.Select(name => Path.Combine(folder, name)).Where(File.Exists))
        {
            try
            {
                File.OpenRead(path).Dispose();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && File.Exists(path + StoredFile.Copy))
            {
                File.OpenRead(path + StoredFile.Copy).Dispose();
            }
        }
    }

    public byte[]? Read(string name)
    {
        name = StoreNames.Normal(name);
        if (PendingOf(name) is { } pending)
            return pending.Content?.Value;
        string path = _disk.PathOf(name);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public void Write(string name, byte[] content) => Put([new(StoreNames.Normal(name), new(content), IsInTransaction: false)]);

    public void WriteTogether(IReadOnlyList<StoredFile> files)
        => Put([.. files.Select(static file => new Pending(StoreNames.Normal(file.Name), file.Content, IsInTransaction: true))]);

    public void Delete(string name) => Put([new(StoreNames.Normal(name), null, IsInTransaction: false)]);

    public bool Exists(string name)
    {
        name = StoreNames.Normal(name);
        return PendingOf(name) is { } pending ? pending.Content is not null : File.Exists(_disk.PathOf(name));
    }

    public IReadOnlyList<string> List(string folder)
    {
        string start = StoreNames.Folder(folder);
        // The waiting files are noted first: one that is written meanwhile is then in at least one of the two lists.
        Pending[] waiting;
        lock (_pending)
            waiting = [.. _pending.Values.Where(file => file.Name.StartsWith(start, StringComparison.Ordinal))];
        string root = _disk.PathOf(start);
        return (Directory.Exists(root) ? Directory.GetFiles(root, "*", s_allReadable) : [])
            .Select(path => Path.GetRelativePath(_folder, path).Replace('\\', '/'))
            .Where(static name => name != FolderLock.FileName && !FolderWriter.IsOwnFile(name) && StoreNames.IsNormal(name))
            .Except(waiting.Select(static file => file.Name))
            .Concat(waiting.Where(static file => file.Content is not null).Select(static file => file.Name))
            .Order(StringComparer.Ordinal).ToList();
    }

    public void DeleteFolder(string folder)
    {
        foreach (string name in List(folder))
            Delete(name);
    }

    public void Flush()
    {
        if (_rounds.IsAddingCompleted)
            return;
        using var done = new ManualResetEventSlim();
        _rounds.Add(done);
        done.Wait();
    }

    public void Dispose()
    {
        if (_rounds.IsAddingCompleted)
            return;
        // Another program that holds a file at this moment must not cost what the player did last.
        SpinWait.SpinUntil(() => IsSafe, PatienceMilliseconds);
        _rounds.CompleteAdding();
        _writer.Join();
        _folderLock.Dispose();
    }

    private Pending? PendingOf(string name)
    {
        lock (_pending)
            return _pending.GetValueOrDefault(name);
    }

    private void Put(Pending[] files)
    {
        lock (_pending)
        {
            foreach (var file in files)
            {
                _pending.Remove(file.Name);
                _pending.Add(file.Name, file);
            }
        }
        _rounds.Add(null);
    }

    private void WriteRounds()
    {
        while (_rounds.TryTake(out var done, _hasFailed ? RetryMilliseconds : Timeout.Infinite) || !_rounds.IsCompleted)
        {
            Pending[] files;
            lock (_pending)
                files = [.. _pending.Values];

            // Single files go first, since a preference may refer to one. They are not tried again.
            foreach (var file in files.Where(static file => !file.IsInTransaction))
            {
                Attempt(file.Name, file.Content is { } content ? () => _disk.Write(file.Name, content.Value) : () => _disk.Delete(file.Name));
                Forget([file]);
            }
            var transaction = Array.FindAll(files, static file => file.IsInTransaction);
            _hasFailed = transaction.Length > 0 && !WriteTransaction(transaction);
            if (!_hasFailed)
                Forget(transaction);
            done?.Set();
        }
    }

    private bool WriteTransaction(Pending[] files) => Attempt(
        string.Join(", ", files.Select(static file => file.Name)),
        () => _disk.WriteTogether([.. files.Select(static file => new StoredFile(file.Name, file.Content!))]));

    private bool Attempt(string names, Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A failed transaction is tried again with every write, so repeats stay out of the log.
            if (_reported.Add(error.Message))
                Console.Error.WriteLine($"error: {names} could not be saved: {error.Message}");
            return false;
        }
    }

    /// <summary>Takes files off the waiting list, unless a newer version has arrived meanwhile.</summary>
    private void Forget(Pending[] files)
    {
        lock (_pending)
        {
            foreach (var file in files)
            {
                if (ReferenceEquals(_pending.GetValueOrDefault(file.Name), file))
                    _pending.Remove(file.Name);
            }
        }
    }

    /// <param name="Content">Null deletes the file.</param>
    private sealed record Pending(string Name, Lazy<byte[]>? Content, bool IsInTransaction);
}
