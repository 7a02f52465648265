namespace Tundrelle.Engine.Storage;

/// <summary>A file on its way into a store.</summary>
/// <param name="Content">Evaluated when the bytes are needed, possibly on another thread or never: it must read only immutable data.</param>
public sealed record StoredFile(string Name, Lazy<byte[]> Content)
{
    /// <summary>Ends the name of a second, equal file.</summary>
    public const string Copy = ".copy";
}

/// <summary>Data that is saved at the end of the step in which it changes.</summary>
public interface ISaveSource
{
    /// <summary>Its files as they are now. Runs on the world's thread, so it leaves the expensive work to their content.</summary>
    IEnumerable<StoredFile> TakeSnapshot();
}
