using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tundrelle.Game.Tests.Cloud.Ports;

/// <summary>A service on loopback that admits guests, and otherwise answers as the test says. Its clock may differ from this machine's.</summary>
internal sealed class LoopbackAws : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly TimeSpan _clockShift;
    private readonly Func<string, string, string> _answer;

    /// <param name="answer">Gets the operation and the request's text.</param>
    public LoopbackAws(Func<string, string, string> answer, TimeSpan clockShift = default)
    {
        (_answer, _clockShift) = (answer, clockShift);
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        }
        _listener.Prefixes.Add(Address + "/");
        _listener.Start();
        Task.Run(Serve);
    }

    public string Address { get; }

    public void Dispose() => _listener.Close();

    private async Task Serve()
    {
        while (true)
        {
            HttpListenerContext request;
            try
            {
                request = await _listener.GetContextAsync();
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            string text = await new StreamReader(request.Request.InputStream).ReadToEndAsync();
            var now = DateTimeOffset.UtcNow + _clockShift;
            string answer = request.Request.Headers["X-Amz-Target"]!.Split('.')[^1] switch
            {
                "GetId" => """{ "IdentityId": "us-east-1:1" }""",
                "GetCredentialsForIdentity" =>
                    $$"""{ "Credentials": { "AccessKeyId": "a", "SecretKey": "b", "SessionToken": "c", "Expiration": {{now.AddHours(1).ToUnixTimeSeconds()}} } }""",
                var operation => _answer(operation, text),
            };
            request.Response.Headers["Date"] = now.ToString("R");
            request.Response.Close(Encoding.UTF8.GetBytes(answer), willBlock: false);
        }
    }
}
