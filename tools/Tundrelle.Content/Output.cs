namespace Tundrelle.Content;

/// <summary>
/// Writing into the output folder. Programs hold hard links to built files, so a file is always replaced as a
/// whole, never written in place, and left alone when nothing changed.
/// </summary>
internal static class Output
{
    /// <summary>Writes a file unless it already has this content.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string fresh = path + ".new";
        File.WriteAllBytes(fresh, content);
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>Copies a file unless the copy has the same size and time.</summary>
    public static void Copy(string from, string to)
    {
        var (source, copy) = (new FileInfo(from), new FileInfo(to));
        if (copy.Exists && copy.Length == source.Length && copy.LastWriteTimeUtc == source.LastWriteTimeUtc)
            return;
        copy.Directory!.Create();
        string fresh = to + ".new";
        source.CopyTo(fresh, overwrite: true);
        File.Move(fresh, to, overwrite: true);
    }

    /// <summary>Deletes the files below a folder that are not among those to keep (full paths).</summary>
    public static void Prune(string folder, params IEnumerable<string> keep)
    {
        var kept = keep.ToHashSet();
        if (!Directory.Exists(folder))
            return;
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            if (!kept.Contains(file))
                File.Delete(file);
        }
    }

    /// <summary>Deletes the folders in a folder that are not among those to keep (names).</summary>
    public static void KeepFolders(string folder, params IEnumerable<string> keep)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (string dropped in Directory.GetDirectories(folder).ExceptBy(keep, path => Path.GetFileName(path)))
            Directory.Delete(dropped, recursive: true);
    }
}
