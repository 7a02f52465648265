using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tundrelle.Desktop.Tests.Outside;

/// <summary>An HTTP server on a free local port. It answers only when a test tells it to.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public LoopbackServer() => _listener.Start();

    public string Address => $"http://{_listener.LocalEndpoint}";

    public void Dispose() => _listener.Dispose();

    /// <summary>Answers one request; returns its first line and its body.</summary>
    public Task<(string Line, string Body)> Receive(string status, string text) => Task.Run(() => Answer(_ => (status, Encoding.ASCII.GetBytes(text))));

    /// <summary>Answers every request with the file at its path, or with 404 for null, until it is disposed.</summary>
    public void Serve(Func<string, byte[]?> fileAt) => Task.Run(async () =>
    {
        while (true)
            await Answer(path => fileAt(path) is { } file ? ("200 OK", file) : ("404 Missing", []));
    });

    private async Task<(string Line, string Body)> Answer(Func<string, (string Status, byte[] Content)> replyTo)
    {
        using var client = await _listener.AcceptTcpClientAsync();
        using var reader = new StreamReader(client.GetStream());
        string line = (await reader.ReadLineAsync())!;
        char[] body = [];
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
        {
            if (header.Split(": ") is ["Content-Length", var length])
                body = new char[int.Parse(length, CultureInfo.InvariantCulture)];
        }
        if (body.Length > 0)
            await reader.ReadBlockAsync(body);
        var (status, content) = replyTo(line.Split(' ')[1]);
        string head = $"HTTP/1.1 {status}\r\nConnection: close\r\nContent-Length: {content.Length}\r\n\r\n";
        await client.GetStream().WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. content]);
        return (line, new string(body));
    }
}
