using Amazon;
using Amazon.DynamoDBv2;
using Amazon.Runtime;
using Amazon.S3;
using Tundrelle.Game.Cloud;

namespace Tundrelle.Aws;

/// <summary>The SDK's clients, made on first use: each takes about 85 ms, which must not fall on the world's thread.</summary>
internal sealed class AwsClients(CloudSettings settings, Func<AWSCredentials> makeCredentials)
{
    private readonly Lock _making = new();

    public CloudSettings Settings => settings;

    public AmazonDynamoDBClient Tables
    {
        get
        {
            lock (_making)
                return field ??= new(Credentials, Located(new AmazonDynamoDBConfig()));
        }
    }

    public AmazonS3Client Objects
    {
        get
        {
            lock (_making)
                return field ??= new(Credentials, Located(new AmazonS3Config { ForcePathStyle = settings.ServiceAddress is not null }));
        }
    }

    private AWSCredentials Credentials => field ??= makeCredentials();

    private T Located<T>(T config) where T : ClientConfig
    {
        config.MaxErrorRetry = 2;
        if (settings.ServiceAddress is { } address)
            (config.ServiceURL, config.AuthenticationRegion) = (address.ToString(), settings.Region);
        else
            config.RegionEndpoint = RegionEndpoint.GetBySystemName(settings.Region);
        return config;
    }
}
