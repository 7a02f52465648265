using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Tundrelle.Desktop.Outside;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using WebRequest = Tundrelle.Engine.Outside.WebRequest;

namespace Tundrelle.Desktop.Tests.Outside;

public sealed class SystemHttpTests : IDisposable
{
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly SystemHttp _http = new();

    public SystemHttpTests() => _server.Start();

    private Uri Address => new($"http://{_server.LocalEndpoint}/mail");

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
        var request = await Receive("503 Busy", "later");

        var answer = await sent;
        Assert.Equal(("POST /mail HTTP/1.1", body), request);
        Assert.Equal((503, "later"), (answer.Status, answer.Text));
    }

    [Fact]
    public async Task A_players_feedback_reaches_the_makers_server()
    {
        var received = Receive("200 OK", "");
        var world = new World(new WorldOptions { Content = ShippedContent.All, Http = _http });
        KeyManager.Initialize($$"""{ "WebHost": "http://{{_server.LocalEndpoint}}" }""");
        bool? isTaken = null;
        new SceneObject(world, "UserProfile").Add<UserProfile>().CallCommnetFunc("Crème & more", taken => isTaken = taken);
        for (var limit = DateTime.UtcNow.AddSeconds(30); isTaken is null && DateTime.UtcNow < limit; Thread.Sleep(1))
            world.Step();

        Assert.True(isTaken);
        var (line, form) = await received;
        Assert.Equal("POST /pelgames/support/pelproducts/userreview.php HTTP/1.1", line);
        Assert.EndsWith("&Comment=Cr%C3%A8me+%26+more&appname=Tundrelle", form);
    }

    [Theory]
    [InlineData("POST /aws/mail/email.php", "true", "Sent")]
    [InlineData("POST /aws/mail/forgotpsw.php", "no", "Refused")]
    [InlineData("GET /pelgames2/tundrelle/tdl_api/GetServerTime.php", " 2027-02-03 14:05:06 ", "2027-02-03T14:05:06")]
    public void The_games_mails_and_its_server_time_go_to_the_web_host(string request, string reply, string expected)
    {
        var world = new World(new() { Http = _http });
        KeyManager.Initialize($$"""{ "WebHost": "http://{{_server.LocalEndpoint}}" }""");
        string? answer = null;
        if (request.Contains("Time"))
            WebServer.GetServerTime(time => answer = $"{time:s}");
        else if (request.Contains("forgot"))
            WebServer.SendPasswordMail("a@example.org", mail => answer = $"{mail}");
        else
            WebServer.SendVerificationMail("a@example.org", mail => answer = $"{mail}");

        using var client = _server.AcceptTcpClient();
        using var reader = new StreamReader(client.GetStream());
        Assert.Equal($"{request} HTTP/1.1", reader.ReadLine());
        client.GetStream().Write(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {reply.Length}\r\n\r\n{reply}"));
        SpinWait.SpinUntil(() => world.RunUntil(() => answer is not null, 0.1), TimeSpan.FromSeconds(30));
        Assert.Equal(expected, answer);
    }

    [Fact]
    public async Task The_makers_server_is_asked_to_compose_a_share_picture()
    {
        var received = Receive("200 OK", "");
        var world = new World(new() { Http = _http });
        KeyManager.Initialize($$"""{ "WebHost": "http://{{_server.LocalEndpoint}}" }""");
        int? status = null;
        WebServer.RequestShareImage("ahead_single", "1", "2 & 3", answer => status = answer.Status);
        SpinWait.SpinUntil(() => world.RunUntil(() => status is not null, 0.1), TimeSpan.FromSeconds(30));

        Assert.Equal(200, status);
        Assert.Equal(("GET /serverdata/tundrelle/image-post.php?type=ahead_single&fbid1=1&fbid2=2%20%26%203 HTTP/1.1", ""), await received);
    }

    [Fact]
    public Task A_server_that_never_answers_ends_the_request_at_its_limit()
        => Assert.ThrowsAnyAsync<OperationCanceledException>(() => _http.Send(new WebRequest(Address) { Limit = TimeSpan.FromMilliseconds(100) }));

    /// <summary>Answers one request; returns its first line and its body.</summary>
    private Task<(string? Line, string Body)> Receive(string status, string text) => Task.Run(async () =>
    {
        using var client = await _server.AcceptTcpClientAsync();
        using var reader = new StreamReader(client.GetStream());
        string? line = await reader.ReadLineAsync();
        char[] body = [];
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
        {
            if (header.Split(": ") is ["Content-Length", var length])
                body = new char[int.Parse(length, CultureInfo.InvariantCulture)];
        }
        if (body.Length > 0)
            await reader.ReadBlockAsync(body);
        await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {text.Length}\r\n\r\n{text}"));
        return (line, new string(body));
    });
}
