using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Engine.Tests.Outside;

public class WebTests
{
    private readonly RecordingBrowser _browser = new();

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("http://example.org", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("--help", false)]
    [InlineData(null, false)]
    public void Only_HTTPS_addresses_are_opened(string? address, bool opens)
    {
        Assert.Equal(opens, new World(new() { Browser = _browser }).Web.Open(address));
        Assert.Equal(opens ? 1 : 0, _browser.Opened.Count);
    }

    [Fact]
    public void Only_shipped_pages_are_opened_as_files()
    {
        var folder = Directory.CreateTempSubdirectory();
        string pages = folder.CreateSubdirectory("Pages").FullName;
        foreach (string file in new[] { "privacy.html", "run.sh", "../other.html" })
            File.WriteAllText(Path.Combine(pages, file), "");
        var web = new World(new() { Browser = _browser, Content = new() { Files = new ResourceLibrary(folder.FullName) } }).Web;
        folder.Delete(true);

        Assert.Equal(["privacy"], new[] { "privacy", "run", "../other", "missing" }.Where(web.OpenPage));
        Assert.Equal(Path.Combine(pages, "privacy.html"), Assert.Single(_browser.Opened).LocalPath);
    }

    [Theory]
    [InlineData("https://example.org/", true)]
    [InlineData("http://127.0.0.1:8080/", true)]
    [InlineData("http://example.org/", false)]
    [InlineData("file:///etc/passwd", false)]
    public void Every_request_is_answered_later_but_only_safe_ones_are_sent(string address, bool isSent)
    {
        var http = new RecordingHttp { Answer = static _ => WebAnswer.Ok("yes") };
        var world = new World(new() { Http = http });
        var answers = new List<WebAnswer>();
        world.Web.Send(new WebRequest(new Uri(address)), answers.Add);
        Assert.Empty(answers);
        world.Run(1);
        Assert.Equal(isSent, Assert.Single(answers).IsSuccess);
        Assert.Equal(isSent ? 1 : 0, http.Requests.Count);
    }
}
