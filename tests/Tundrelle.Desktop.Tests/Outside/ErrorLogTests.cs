using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Tests.Outside;

public sealed class ErrorLogTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("log");
    private readonly StringWriter _terminal = new();

    private string Logged => File.ReadAllText(Path.Combine(_folder.FullName, "errors.log"));

    public void Dispose()
    {
        _terminal.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void An_error_is_kept_once_with_the_version_but_without_the_players_name()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string error = $"error: {home}/notes.txt belongs to anna@example.org";
        using var log = new ErrorLog(_terminal, _folder.FullName);
        log.WriteLine(error);
        log.WriteLine(error);

        Assert.Equal(2, _terminal.ToString().Split(error).Length - 1);
        Assert.Contains("error: ~/notes.txt belongs to (address)", Logged, StringComparison.Ordinal);
        Assert.Single(Logged.Split("Tundrelle ")[1..]);
    }

    [Fact]
    public void The_file_stays_small_and_keeps_the_newest_errors()
    {
        for (int run = 0; run < 3; run++)
        {
            using var log = new ErrorLog(_terminal, _folder.FullName);
            for (int i = 0; i < 300; i++)
                log.WriteLine($"error {run}.{i}: {new string('x', 2000)}");
        }
        Assert.InRange(new FileInfo(Path.Combine(_folder.FullName, "errors.log")).Length, 100_000, ErrorLog.LargestSize);
        Assert.Contains("error 2.199", Logged, StringComparison.Ordinal);
    }
}
