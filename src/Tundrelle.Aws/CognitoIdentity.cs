using System.Net.Http.Headers;
using System.Text.Json.Nodes;
using Amazon.Runtime;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>A guest of a Cognito identity pool. The two calls that a guest needs are unsigned JSON posts.</summary>
internal sealed class CognitoIdentity(CloudSettings settings, Requests requests) : IIdentity
{
    private const int LongestAnswer = 1 << 20;

    private volatile string _id = "";

    private HttpClient Http => field ??= new() { Timeout = requests.TimeLimit, MaxResponseContentBufferSize = LongestAnswer };

    public Answer<string> GetId(string storedId)
    {
        if (storedId.Length > 0)
            _id = storedId;
        if (_id.Length > 0)
            return _id;
        var issued = NewId();
        return issued.IsDone ? _id = issued.Value : issued;
    }

    public Answer<string> NewId() => requests.Send(null, async cancel =>
    {
        var (answer, _) = await Post("GetId", new() { ["IdentityPoolId"] = settings.IdentityPoolId }, cancel).ConfigureAwait(false);
        return (string)answer["IdentityId"]!;
    });

    /// <summary>Asks for new keys.</summary>
    /// <returns>The keys, and the time by the service's clock.</returns>
    public async Task<(JsonNode Keys, DateTimeOffset Now)> GetCredentials()
    {
        var (answer, now) = await Post("GetCredentialsForIdentity", new() { ["IdentityId"] = _id }, CancellationToken.None).ConfigureAwait(false);
        return (answer["Credentials"]!, now);
    }

    private async Task<(JsonNode Answer, DateTimeOffset Now)> Post(string operation, JsonObject body, CancellationToken cancel)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, settings.ServiceAddress ?? new($"https://cognito-identity.{settings.Region}.amazonaws.com/"))
        {
            Content = new StringContent(body.ToJsonString(), new MediaTypeHeaderValue("application/x-amz-json-1.1")),
            Headers = { { "X-Amz-Target", $"AWSCognitoIdentityService.{operation}" } },
        };
        using var response = await Http.SendAsync(request, cancel).ConfigureAwait(false);
        if (!response.IsSuccessStatusCode)
            throw new AmazonServiceException(operation) { StatusCode = response.StatusCode, ErrorCode = $"to {operation}" };
        return (JsonNode.Parse(await response.Content.ReadAsStringAsync(cancel).ConfigureAwait(false))!, response.Headers.Date ?? DateTimeOffset.UtcNow);
    }
}
