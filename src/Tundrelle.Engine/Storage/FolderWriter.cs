namespace Tundrelle.Engine.Storage;

/// <summary>
/// Crash-safe writes into a folder. A file is written beside its old version and then renamed over it. For a transaction, all new
/// versions are written first, then a commit file that lists them; whoever finds that list completes the renames.
/// </summary>
internal sealed class FolderWriter(string folder)
{
    private const string Unfinished = ".part";
    private const string Staged = ".staged";
    private const string CommitFile = ".commit";

    public static bool IsOwnFile(string name)
        => name == CommitFile || name.EndsWith(Unfinished, StringComparison.Ordinal) || name.EndsWith(Staged, StringComparison.Ordinal);

    public void Write(string name, byte[] content)
    {
        WriteThrough(name + Unfinished, content);
        File.Move(PathOf(name + Unfinished), PathOf(name), overwrite: true);
        // An interrupted transaction may have left an older version, which it would still put into place.
        File.Delete(PathOf(name + Staged));
    }

    /// <summary>Also deletes the versions that an interrupted write has left.</summary>
    public void Delete(string name)
    {
        foreach (string path in new[] { name, name + Unfinished, name + Staged }.Select(PathOf).Where(File.Exists))
            File.Delete(path);
    }

    public void WriteTogether(IReadOnlyList<StoredFile> files)
    {
        // A commit file left by a failure must not vouch for the versions that are about to be staged.
        CompleteTransaction();
        foreach (var file in files)
            WriteThrough(file.Name + Staged, file.Content.Value);
        Write(CommitFile, System.Text.Encoding.UTF8.GetBytes(string.Join('\n', files.Select(static file => file.Name))));
        CompleteTransaction();
    }

    /// <summary>Applies the committed transaction, if there is one. Staged files that no commit file lists are ignored.</summary>
    public void CompleteTransaction()
    {
        if (!File.Exists(PathOf(CommitFile)))
            return;
        foreach (string name in File.ReadAllLines(PathOf(CommitFile)))
        {
            if (File.Exists(PathOf(name + Staged)))
                File.Move(PathOf(name + Staged), PathOf(name), overwrite: true);
        }
        File.Delete(PathOf(CommitFile));
    }

    public string PathOf(string name) => Path.Combine(folder, name);

    private void WriteThrough(string name, byte[] content)
    {
        // If the folder itself was moved away, it must not come back with nothing but what changes from now on.
        if (Directory.Exists(folder))
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        try
        {
            using var file = new FileStream(PathOf(name), FileMode.Create, FileAccess.Write);
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            // On a nearly full disk half a log would take the room that the player's progress needs.
            File.Delete(PathOf(name));
            throw;
        }
    }
}
