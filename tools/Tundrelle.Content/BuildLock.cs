namespace Tundrelle.Content;

/// <summary>Lets one builder at a time write an output folder; others wait for their turn.</summary>
internal static class BuildLock
{
    private const int PauseMilliseconds = 20;

    /// <summary>Waits until nobody else holds the lock file. Disposing the result passes the turn on.</summary>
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
