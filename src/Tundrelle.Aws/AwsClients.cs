using Amazon;
using Amazon.DynamoDBv2;
using Amazon.Runtime;
using Amazon.S3;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>The SDK's clients, made on first use: each takes about 85 ms, which must not fall on the world's thread.</summary>
internal sealed class AwsClients(CloudSettings settings, Func<AWSCredentials> makeCredentials)
{
    private readonly Lock _making = new();
    private readonly Dictionary<string, AmazonS3Client> _objects = [];

    public CloudSettings Settings => settings;

    public AmazonDynamoDBClient Tables
    {
        get
        {
            lock (_making)
                return field ??= new(Credentials, Located(new AmazonDynamoDBConfig(), settings.Region));
        }
    }

    /// <summary>The client for a bucket's region.</summary>
    public AmazonS3Client Objects(Bucket bucket)
    {
        string region = settings.RegionOf(bucket);
        lock (_making)
        {
            if (!_objects.TryGetValue(region, out var client))
                _objects[region] = client = new(Credentials, Located(new AmazonS3Config { ForcePathStyle = settings.ServiceAddress is not null }, region));
            return client;
        }
    }

    private AWSCredentials Credentials => field ??= makeCredentials();

    private T Located<T>(T config, string region) where T : ClientConfig
    {
        config.MaxErrorRetry = 2;
        if (settings.ServiceAddress is { } address)
            (config.ServiceURL, config.AuthenticationRegion) = (address.ToString(), region);
        else
            config.RegionEndpoint = RegionEndpoint.GetBySystemName(region);
        return config;
    }
}
