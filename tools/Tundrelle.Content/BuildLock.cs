namespace Tundrelle.Content;

/// <summary>A file lock that lets only one builder at a time write an output folder.</summary>
internal static class BuildLock
{
    private const int PauseMilliseconds = 20;

    /// <summary>Blocks until the lock is free. Disposing the result releases it.</summary>
    public static IDisposable Take(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }
}
