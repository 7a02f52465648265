using System.Net.NetworkInformation;
using Tundrelle.Engine.Outside;

namespace Tundrelle.Desktop.Outside;

/// <summary>Real HTTP. The client is made on the first request, off the world's thread.</summary>
internal sealed class SystemHttp : IHttp, IDisposable
{
    private readonly Lazy<HttpClient> _client = new(static () => new HttpClient { Timeout = Timeout.InfiniteTimeSpan });

    public bool IsReachable => NetworkInterface.GetIsNetworkAvailable();

    public Task<WebAnswer> Send(WebRequest request) => Task.Run(async () =>
    {
        using var timeout = new CancellationTokenSource(request.Limit);
        using var message = new HttpRequestMessage(request.Form is null ? HttpMethod.Get : HttpMethod.Post, request.Address);
        if (request.Form is { } form)
            message.Content = new FormUrlEncodedContent(form);
        using var response = await _client.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, timeout.Token);
        await using var content = await response.Content.ReadAsStreamAsync(timeout.Token);
        return await Answers.Read(content, request.MostBytes, timeout.Token) is { } body ? new WebAnswer((int)response.StatusCode, body) : WebAnswer.Failed;
    });

    public void Dispose()
    {
        if (_client.IsValueCreated)
            _client.Value.Dispose();
    }
}
