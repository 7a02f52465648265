namespace Tundrelle.Engine.Storage;

/// <summary>Another running program holds the data folder.</summary>
public sealed class FolderInUseException(string folder) : IOException($"{folder} is in use by another program.");

/// <summary>
/// Exclusive use of a folder. The lock is an open file, not the file's existence, so the system releases it when the process is killed.
/// </summary>
internal static class FolderLock
{
    public const string FileName = ".lock";

    private const int WindowsSharingViolation = unchecked((int)0x80070020);
    private const int LinuxWouldBlock = 11;
    private const int MacWouldBlock = 35;

    /// <exception cref="FolderInUseException" />
    public static IDisposable Take(string folder)
    {
        try
        {
            return new FileStream(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (error.HResult is WindowsSharingViolation or LinuxWouldBlock or MacWouldBlock)
        {
            throw new FolderInUseException(folder);
        }
    }
}
