using Tundrelle.Desktop.Outside;
using Tundrelle.Engine;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Desktop.Tests.Outside;

public sealed class SystemHttpTests : IDisposable
{
    private readonly LoopbackServer _server = new();
    private readonly SystemHttp _http = new();

    private Uri Address => new($"{_server.Address}/mail");

    public void Dispose()
    {
        _server.Dispose();
        _http.Dispose();
    }

    [Fact]
    public async Task A_form_is_posted_and_the_answer_keeps_its_status()
    {
        const string body = "mailid=a%2Bb%40example.org";
        var sent = _http.Send(new WebRequest(Address, [new("mailid", "a+b@example.org")]));
        var request = await _server.Receive("503 Busy", "later");

        var answer = await sent;
        Assert.Equal(("POST /mail HTTP/1.1", body), request);
        Assert.Equal((503, "later"), (answer.Status, answer.Text));
    }

    [Fact]
    public async Task A_players_feedback_reaches_the_makers_server()
    {
        var received = _server.Receive("200 OK", "");
        var world = new World(new WorldOptions { Content = ShippedContent.All, Http = Patience.With(_http) });
        KeyManager.Initialize($$"""{ "WebHost": "{{_server.Address}}" }""");
        bool? isTaken = null;
        new SceneObject(world, "UserProfile").Add<UserProfile>().CallCommnetFunc("Crème & more", taken => isTaken = taken);
        Patience.RunUntil(world, () => isTaken is not null);

        Assert.True(isTaken);
        var (line, form) = await received;
        Assert.Equal("POST /pelgames/support/pelproducts/userreview.php HTTP/1.1", line);
        Assert.EndsWith("&Comment=Cr%C3%A8me+%26+more&appname=Tundrelle", form);
    }

    [Theory]
    [InlineData("POST /aws/mail/email.php", "true", "Sent")]
    [InlineData("POST /aws/mail/forgotpsw.php", "no", "Refused")]
    [InlineData("GET /pelgames2/tundrelle/tdl_api/GetServerTime.php", " 2027-02-03 14:05:06 ", "2027-02-03T14:05:06")]
    public async Task The_games_mails_and_its_server_time_go_to_the_web_host(string request, string reply, string expected)
    {
        var received = _server.Receive("200 OK", reply);
        var world = new World(new() { Http = Patience.With(_http) });
        KeyManager.Initialize($$"""{ "WebHost": "{{_server.Address}}" }""");
        string? answer = null;
        if (request.Contains("Time"))
            WebServer.GetServerTime(time => answer = $"{time:s}");
        else if (request.Contains("forgot"))
            WebServer.SendPasswordMail("a@example.org", mail => answer = $"{mail}");
        else
            WebServer.SendVerificationMail("a@example.org", mail => answer = $"{mail}");

        Patience.RunUntil(world, () => answer is not null);
        Assert.Equal(expected, answer);
        Assert.Equal($"{request} HTTP/1.1", (await received).Line);
    }

    [Fact]
    public async Task The_makers_server_is_asked_to_compose_a_share_picture()
    {
        var received = _server.Receive("200 OK", "");
        var world = new World(new() { Http = Patience.With(_http) });
        KeyManager.Initialize($$"""{ "WebHost": "{{_server.Address}}" }""");
        int? status = null;
        WebServer.RequestShareImage("ahead_single", "1", "2 & 3", answer => status = answer.Status);
        Patience.RunUntil(world, () => status is not null);

        Assert.Equal(200, status);
        Assert.Equal(("GET /serverdata/tundrelle/image-post.php?type=ahead_single&fbid1=1&fbid2=2%20%26%203 HTTP/1.1", ""), await received);
    }

    [Fact]
    public async Task An_answer_that_is_too_long_fails()
    {
        var sent = _http.Send(new WebRequest(Address) { MostBytes = 9 });
        await _server.Receive("200 OK", "ten bytes.");
        Assert.Equal(WebAnswer.Failed, await sent);
    }

    [Fact]
    public Task A_server_that_never_answers_ends_the_request_at_its_limit()
        => Assert.ThrowsAnyAsync<OperationCanceledException>(() => _http.Send(new WebRequest(Address) { Limit = TimeSpan.FromMilliseconds(100) }));
}
