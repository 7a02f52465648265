using System.Net.NetworkInformation;
using Tundrelle.Engine.Outside;

namespace Tundrelle.Desktop.Outside;

/// <summary>Real HTTP. The client is made at the first request, off the world's thread.</summary>
internal sealed class SystemHttp : IHttp, IDisposable
{
    private const int LargestAnswer = 8 << 20;

    private readonly Lazy<HttpClient> _client = new(static () => new HttpClient
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LargestAnswer,
    });

    public bool IsReachable => NetworkInterface.GetIsNetworkAvailable();

    public Task<WebAnswer> Send(WebRequest request) => Task.Run(async () =>
    {
        using var timeout = new CancellationTokenSource(request.Limit);
        using var message = new HttpRequestMessage(request.Form is null ? HttpMethod.Get : HttpMethod.Post, request.Address);
        if (request.Form is { } form)
            message.Content = new FormUrlEncodedContent(form);
        using var response = await _client.Value.SendAsync(message, timeout.Token);
        return new WebAnswer((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync(timeout.Token));
    });

    public void Dispose()
    {
        if (_client.IsValueCreated)
            _client.Value.Dispose();
    }
}
