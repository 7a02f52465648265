namespace Tundrelle.Engine.Storage;

/// <summary>
/// The player's data folder. Names are relative paths separated by "/"; a leading "/" is ignored. Writes are atomic: a file has
/// either its old or its new content.
/// </summary>
public interface IStore
{
    /// <summary>The last transaction could not be written yet. A single file does not count, for it holds none of the player's progress.</summary>
    bool HasFailed { get; }

    /// <summary>Everything that was written is on the disk.</summary>
    bool IsSafe { get; }

    byte[]? Read(string name);

    void Write(string name, byte[] content);

    /// <summary>Writes several files as one transaction: after a kill either all of them are new or none is.</summary>
    void WriteTogether(IReadOnlyList<StoredFile> files);

    void Delete(string name);

    bool Exists(string name);

    /// <summary>The names of all files below a folder ("" for all), in order.</summary>
    IReadOnlyList<string> List(string folder);

    /// <summary>Deletes a folder with all that lies in it.</summary>
    void DeleteFolder(string folder);

    /// <summary>Returns when everything written so far is safe.</summary>
    void Flush();
}
