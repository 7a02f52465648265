using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using Tundrelle.Game;
using Tundrelle.Game.Accounts.Legal;

namespace Tundrelle.Desktop.Outside;

/// <summary>
/// Copies what goes to the error stream into a file in the data folder, for players who have no terminal. Each error is kept only
/// once in a run of the program. An erasure deletes the file, so it is never held open.
/// </summary>
internal sealed partial class ErrorLog : TextWriter
{
    public const int LargestSize = 128 * 1024;

    private const int LongestEntry = 8000;
    private const int MostEntries = 200;

    private static readonly string s_program
        = $"Tundrelle {typeof(GameStart).Assembly.GetName().Version!.ToString(3)}, {RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}";

    private readonly TextWriter _stream;
    private readonly string _file;
    private readonly HashSet<string> _written = [];

    public ErrorLog(TextWriter stream, string folder)
    {
        _stream = stream;
        _file = Path.Combine(folder, PlayerFiles.ErrorLog);
    }

    public override Encoding Encoding => _stream.Encoding;

    /// <summary>From now on errors are logged in this folder, even the one that ends the program.</summary>
    public static void Begin(string folder)
    {
        var log = new ErrorLog(Console.Error, folder);
        Console.SetError(log);
        // The system itself writes this error to the stream.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Keep($"crash: {crash.ExceptionObject}");
    }

    public override void Write(char value) => _stream.Write(value);

    public override void Write(string? value) => _stream.Write(value);

    public override void WriteLine(string? value)
    {
        _stream.WriteLine(value);
        Keep(value ?? "");
    }

    private void Keep(string text)
    {
        lock (_written)
        {
            if (_written.Count == MostEntries || !_written.Add(text))
                return;
            byte[] entry = Encoding.UTF8.GetBytes($"{DateTime.UtcNow:u} {s_program}\n{Anonymous(text.Length > LongestEntry ? text[..LongestEntry] : text)}\n\n");
            try
            {
                // Overwritten, never emptied first: on a full disk it would stay empty.
                using var file = new FileStream(_file, FileMode.OpenOrCreate);
                byte[] newest = new byte[Math.Min(file.Length, LargestSize - entry.Length)];
                file.Seek(-newest.Length, SeekOrigin.End);
                file.ReadExactly(newest);
                file.Position = 0;
                file.Write([.. newest, .. entry]);
                file.SetLength(file.Position);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // There is nowhere left to report it.
            }
        }
    }

    /// <summary>Paths hold the name of the player's account on the machine, and a server's answer may hold an address.</summary>
    private static string Anonymous(string text)
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return MailAddress().Replace(home.Length > 1 ? text.Replace(home, "~", StringComparison.OrdinalIgnoreCase) : text, "(address)");
    }

    [GeneratedRegex(@"[^\s'""<>:;,()]+@[^\s'""<>:;,()]+")]
    private static partial Regex MailAddress();
}
