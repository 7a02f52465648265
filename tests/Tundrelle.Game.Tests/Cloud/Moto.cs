using System.Text.Json.Nodes;
using Amazon.Runtime;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Cloud;

/// <summary>The stand-in for AWS that .ci/run starts on loopback. All tests share it, so each uses tables, buckets or players of its own.</summary>
internal static class Moto
{
    private static readonly string? s_address = Environment.GetEnvironmentVariable("TUNDRELLE_MOTO");

    /// <summary>On a busy machine the server may need minutes for what usually takes milliseconds.</summary>
    private static readonly TimeSpan s_timeLimit = TimeSpan.FromMinutes(10);

    private static readonly Lazy<string> s_pool = new(() =>
    {
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, s_address)
        {
            Content = new StringContent("""{ "IdentityPoolName": "players", "AllowUnauthenticatedIdentities": true }""", null, "application/x-amz-json-1.1"),
            Headers = { { "X-Amz-Target", "AWSCognitoIdentityService.CreateIdentityPool" } },
        };
        using var response = http.Send(request);
        string pool = (string)JsonNode.Parse(response.Content.ReadAsStream())!["IdentityPoolId"]!;
        var aws = Operator(Settings(pool, s_address));
        foreach (var table in Schema.All)
            aws.Create(table);
        return pool;
    });

    /// <summary>Settings with all tables and new, empty buckets. Without the server the test is skipped, or fails in CI.</summary>
    public static CloudSettings NewSettings()
    {
        const string Missing = "No moto server: start one (moto_server -H 127.0.0.1 -p 5000) and set TUNDRELLE_MOTO=http://127.0.0.1:5000.";
        Assert.False(s_address is null && Environment.GetEnvironmentVariable("CI") is { Length: > 0 }, Missing);
        Assert.SkipWhen(s_address is null, Missing);
        var settings = Settings(s_pool.Value, s_address);
        foreach (var bucket in Enum.GetValues<Bucket>())
            Operator(settings).Create(bucket);
        return settings;
    }

    public static CloudSettings Settings(string pool, string? address) => new(new($$"""
        { "DataBaseManager": { "IdentityPoolId": "{{pool}}", "Region": "eu-west-1", "ServiceURL": "{{address}}", "LevelsBucket": "{{Guid.NewGuid()}}", "ConfigBucket": "{{Guid.NewGuid()}}", "HouseAdsBucket": "{{Guid.NewGuid()}}",
          "VideoAdsBucket": "{{Guid.NewGuid()}}" } }
        """, Assert.Fail));

    /// <summary>Its pages hold 7 rows, so that small tests cross page borders.</summary>
    public static AwsOperator Operator(CloudSettings settings) => new(settings, new BasicAWSCredentials("test", "test"), pageSize: 7, s_timeLimit);

    /// <summary>The back end of a player's game.</summary>
    public static BackEnd Open(CloudSettings settings) => AwsBackEnd.Open(settings, s_timeLimit);
}
