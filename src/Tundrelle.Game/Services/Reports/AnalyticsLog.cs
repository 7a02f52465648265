using System.Text;

namespace Tundrelle.Game.Services;

/// <summary>Keeps the newest reports as lines of a file in the player's data folder. Nothing leaves the machine.</summary>
public sealed class AnalyticsLog(World world) : IAnalyticsSink
{
    public const string FileName = "analytics.log";
    public const int LargestSize = 64 * 1024;

    private const int LongestLine = 500;

    private readonly StringBuilder _unsaved = new();

    public void Write(Report report)
    {
        string line = FormattableString.Invariant($"{world.UtcNow:s}Z {report.Kind} {report}").ReplaceLineEndings(" ");
        _unsaved.Append(line, 0, Math.Min(line.Length, LongestLine)).Append('\n');
        if (_unsaved.Length > LargestSize)
            Save();
    }

    /// <summary>Appends the new lines to the file and drops its oldest ones.</summary>
    public void Save()
    {
        if (_unsaved.Length == 0)
            return;
        byte[] all = [.. ReadFile(), .. Encoding.UTF8.GetBytes(_unsaved.ToString())];
        int start = all.Length <= LargestSize ? 0 : Array.IndexOf(all, (byte)'\n', all.Length - LargestSize - 1) + 1;
        world.Store.Write(FileName, all[start..]);
        _unsaved.Clear();
    }

    private byte[] ReadFile()
    {
        try
        {
            return world.Store.Read(FileName) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return []; // The log is for diagnosis only, so one that cannot be read is begun anew.
        }
    }
}
