using System.Net;
using System.Net.Sockets;
using System.Text;
using Tundrelle.Desktop.Outside;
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
        var cancel = TestContext.Current.CancellationToken;
        var sent = _http.Send(new WebRequest(Address, [new("mailid", "a+b@example.org")]));
        using var client = await _server.AcceptTcpClientAsync(cancel);
        using var reader = new StreamReader(client.GetStream());
        Assert.Equal("POST /mail HTTP/1.1", await reader.ReadLineAsync(cancel));
        while (await reader.ReadLineAsync(cancel) is { Length: > 0 })
            continue;
        char[] form = new char[body.Length];
        await reader.ReadBlockAsync(form, cancel);
        await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes("HTTP/1.1 503 Busy\r\nContent-Length: 5\r\n\r\nlater"), cancel);

        var answer = await sent;
        Assert.Equal((body, 503, "later"), (new string(form), answer.Status, answer.Text));
    }

    [Fact]
    public Task A_server_that_never_answers_ends_the_request_at_its_limit()
        => Assert.ThrowsAnyAsync<OperationCanceledException>(() => _http.Send(new WebRequest(Address) { Limit = TimeSpan.FromMilliseconds(100) }));
}
