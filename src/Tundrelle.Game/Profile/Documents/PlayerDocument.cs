using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Profile.Documents;

/// <summary>
/// The working copy of one of the player's documents. A save takes a snapshot at the end of the step; the store's thread turns it into
/// enciphered XML. Every save writes two equal files, so that one can replace the other. An unreadable file is kept, never overwritten.
/// </summary>
public sealed class PlayerDocument : ISaveSource
{
    private readonly World _world;
    private readonly string _fileName;
    private readonly string _template;
    private string _rootName = "";

    /// <summary>A file could not even be copied aside, so saving would destroy it.</summary>
    private bool _isReadOnly;

    private sealed class Shared
    {
        public Dictionary<string, Task<DocumentContent?>> ReadAhead { get; } = [];
    }

    /// <summary>Reads the document from its file, else from its copy, else from the template.</summary>
    internal PlayerDocument(World world, string fileName, string template)
    {
        (_world, _fileName, _template) = (world, fileName, template);
        if (Load(fileName))
            return;

        string? damaged = SetAside(fileName);
        if (Load(CopyName))
        {
            world.Log.Warn($"{fileName} was {(damaged is null ? "missing" : $"damaged (kept as {damaged})")}: its last good copy is used");
            _isReadOnly = false;
            Save();
            return;
        }

        string[] kept = [.. new[] { damaged, SetAside(CopyName) }.OfType<string>()];
        (IsNew, WasLost) = (true, kept.Length > 0);
        if (WasLost)
            world.Log.Error($"{fileName} cannot be read (kept as {string.Join(", ", kept)}): starting from the template");
        Reset();
    }

    /// <summary>The root's children in document order. Changes are stored only after <see cref="Save"/>.</summary>
    public List<DocumentEntry> Entries { get; } = [];

    /// <summary>There was nothing that could be read, so it began with the template.</summary>
    public bool IsNew { get; }

    /// <summary>The document existed, but neither copy could be read.</summary>
    public bool WasLost { get; }

    private string CopyName => CopyOf(_fileName);

    public IEnumerable<DocumentEntry> All(string name) => Entries.Where(entry => entry.Name == name);

    public DocumentEntry? First(string name) => Entries.Find(entry => entry.Name == name);

    public void Replace(DocumentEntry entry, DocumentEntry changed) => Entries[Entries.IndexOf(entry)] = changed;

    /// <summary>Replaces every entry of that name.</summary>
    public void Change(string name, Func<DocumentEntry, DocumentEntry> change)
    {
        for (int i = 0; i < Entries.Count; i++)
        {
            if (Entries[i].Name == name)
                Entries[i] = change(Entries[i]);
        }
    }

    public void RemoveAll(string name) => Entries.RemoveAll(entry => entry.Name == name);

    /// <summary>Replaces the content with the template and saves it.</summary>
    public void Reset()
    {
        Take(DocumentContent.Read(_world.Content.Files.Read(_template) ?? []) ?? new(Path.GetFileNameWithoutExtension(_fileName), []));
        Save();
    }

    /// <summary>Saves the document at the end of the step, in one transaction with everything else that the step saves.</summary>
    public void Save()
    {
        if (_isReadOnly)
            return;
        XMLParser.NoteWriteTime(_fileName);
        _world.Saves.Add(this);
    }

    IEnumerable<StoredFile> ISaveSource.TakeSnapshot()
    {
        var snapshot = new DocumentContent(_rootName, Entries.ToArray());
        var bytes = new Lazy<byte[]>(() => DataEncryptor.Encrypt(snapshot.Write()));
        return [new(_fileName, bytes), new(CopyName, bytes)];
    }

    /// <summary>Reads a file in the background for the next document of that name. Nothing may write the file in between.</summary>
    internal static void ReadAhead(World world, string fileName)
        => world.Shared<Shared>().ReadAhead[fileName] = Task.Run(() => Read(world.Store, fileName));

    /// <summary>The name of a document's second file.</summary>
    internal static string CopyOf(string fileName) => fileName + StoredFile.Copy;

    /// <returns>Null when the file is missing or cannot be read.</returns>
    internal static DocumentContent? Read(IStore store, string name)
        => XMLParser.ReadStored(store, name, isEncrypted: true) is { } bytes ? DocumentContent.Read(bytes) : null;

    private bool Load(string name)
    {
        var content = _world.Shared<Shared>().ReadAhead.Remove(name, out var reading) ? reading.GetAwaiter().GetResult() : Read(_world.Store, name);
        if (content is null)
            return false;
        Take(content);
        return true;
    }

    private void Take(DocumentContent content)
    {
        _rootName = content.RootName;
        Entries.Clear();
        Entries.AddRange(content.Entries);
    }

    /// <returns>The name under which the unreadable file is kept; null when there was no file.</returns>
    private string? SetAside(string name)
    {
        try
        {
            if (_world.Store.Read(name) is not { } content)
                return null;
            int number = 1;
            while (_world.Store.Exists($"{name}.damaged-{number}"))
                number++;
            string aside = $"{name}.damaged-{number}";
            // In one transaction with the new version: on a full disk it might otherwise replace a file that has no copy yet.
            _world.Store.WriteTogether([new(aside, new(content))]);
            return aside;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _isReadOnly = true;
            return name;
        }
    }
}
