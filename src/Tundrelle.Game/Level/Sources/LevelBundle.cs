using System.IO.Compression;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Sources;

/// <summary>
/// The shipped levels of one kind: hand-made files in the folder of the bundle's name, and all others in the archive of that name, which
/// the content build writes. A hand-made file takes precedence. The archive is opened once for all worlds.
/// </summary>
public sealed class LevelBundle(ResourceLibrary files, string name)
{
    private const string Extension = ".xml";

    /// <summary>The names of all its levels, without extension.</summary>
    public IEnumerable<string> Names => HandMadeNames.Union(Archive?.Entries.Select(static entry => entry.Name[..^Extension.Length]) ?? []);

    private IEnumerable<string> HandMadeNames
        => files.Paths.Where(path => path.StartsWith(name + '/', StringComparison.OrdinalIgnoreCase)).Select(path => path[(name.Length + 1)..]);

    private ZipArchive? Archive => files.Opened(name, Open);

    public bool Has(string levelName) => files.Has($"{name}/{levelName}") || Archive?.GetEntry(levelName + Extension) is not null;

    /// <summary>Where a level lies, for messages.</summary>
    public string FileOf(string levelName) => files.FileOf($"{name}/{levelName}") ?? $"{name}/{levelName}{Extension}";

    /// <returns>None when there is no such level, or the archive cannot be opened.</returns>
    /// <exception cref="LevelDocumentException">The level is damaged.</exception>
    public LevelDocument? Load(string levelName) => files.Parsed<LevelDocument>($"{name}/{levelName}", LevelDocument.Read)
        ?? (Unpack(levelName) is { } text ? LevelDocument.Read(text, FileOf(levelName)) : null);

    /// <inheritdoc cref="Load"/>
    public string? ReadText(string levelName) => files.ReadText($"{name}/{levelName}") ?? Unpack(levelName);

    private static ZipArchive? Open(string file)
    {
        try
        {
            var archive = new ZipArchive(new MemoryStream(File.ReadAllBytes(file)));
            // Reads the directory now, so that looking up a name later changes nothing and needs no lock.
            _ = archive.Entries;
            return archive;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private string? Unpack(string levelName)
    {
        if (Archive?.GetEntry(levelName + Extension) is not { } entry)
            return null;
        try
        {
            lock (entry.Archive)
            {
                using var reader = new StreamReader(entry.Open());
                return reader.ReadToEnd();
            }
        }
        catch (InvalidDataException error)
        {
            throw new LevelDocumentException(FileOf(levelName), "", 1, 1, error.Message, error);
        }
    }
}
