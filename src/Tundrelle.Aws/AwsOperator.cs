using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;
using Amazon.Runtime.Credentials;
using Amazon.S3;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using ListBucketsRequest = Amazon.S3.Model.ListBucketsRequest;
using PutBucketRequest = Amazon.S3.Model.PutBucketRequest;

namespace Tundrelle.Aws;

/// <summary>The AWS back end with the operator's own credentials, which may also create tables and buckets.</summary>
public sealed class AwsOperator
{
    private static readonly TimeSpan s_creationLimit = TimeSpan.FromMinutes(5);

    private readonly AwsClients _clients;
    private readonly Requests _requests;

    /// <param name="credentials">Without them the SDK's usual sources apply: environment, profile, instance role.</param>
    /// <param name="pageSize">How many entries a list's page has.</param>
    /// <param name="timeLimit">For each request.</param>
    public AwsOperator(CloudSettings settings, AWSCredentials? credentials = null, int? pageSize = null, TimeSpan? timeLimit = null)
    {
        _requests = new(timeLimit ?? BackEnd.UsualTimeLimit);
        _clients = new(settings, () => credentials ?? DefaultAWSCredentialsIdentityResolver.GetCredentials());
        Tables = new AwsTables(_clients, _requests, pageSize);
        Objects = new AwsObjects(_clients, _requests, pageSize);
    }

    public ITables Tables { get; }

    public IObjects Objects { get; }

    /// <summary>Creates a table with its index, unless it exists, and waits until it can be used.</summary>
    /// <returns>Whether it was missing.</returns>
    /// <exception cref="CloudException" />
    public bool Create(Table table)
    {
        bool isMissing = StatusOf(table) is null;
        if (isMissing)
            _ = _requests.Do(null, cancel => _clients.Tables.CreateTableAsync(Definition(table), cancel)).Value;
        for (var limit = DateTime.UtcNow + s_creationLimit; StatusOf(table) is var status && (status is null || status == TableStatus.CREATING); Thread.Sleep(500))
        {
            if (DateTime.UtcNow > limit)
                throw new CloudException($"{table.Name} is still being created.");
        }
        return isMissing;
    }

    /// <summary>Creates a bucket, unless the operator has it. Fails if the name belongs to somebody else's bucket.</summary>
    /// <inheritdoc cref="Create(Table)"/>
    public bool Create(Bucket bucket) => _requests.Send(null, async cancel =>
    {
        string name = _clients.Settings.NameOf(bucket);
        var own = await _clients.Objects(bucket).ListBucketsAsync(new ListBucketsRequest { Prefix = name }, cancel).ConfigureAwait(false);
        if (own.Buckets?.Exists(found => found.BucketName == name) == true)
            return false;
        // S3 wants a bucket's region named, except its own first region, whose name it refuses.
        string? region = _clients.Settings.RegionOf(bucket) is not "us-east-1" and var other ? other : null;
        var request = new PutBucketRequest { BucketName = name, UseClientRegion = false, PutBucketConfiguration = region is null ? null : new() { LocationConstraint = region } };
        try
        {
            await _clients.Objects(bucket).PutBucketAsync(request, cancel).ConfigureAwait(false);
            return true;
        }
        catch (AmazonS3Exception error) when (error.ErrorCode == "BucketAlreadyExists")
        {
            throw new CloudException($"the bucket {name} belongs to somebody else; give {bucket}Bucket another name in the settings");
        }
    }).Value;

    private static CreateTableRequest Definition(Table table) => new()
    {
        TableName = table.Name,
        BillingMode = BillingMode.PAY_PER_REQUEST,
        AttributeDefinitions = [.. table.AllKeys.Select(static key => new AttributeDefinition(key.Name, key.IsNumber ? ScalarAttributeType.N : ScalarAttributeType.S))],
        KeySchema = KeySchema(table.Hash, table.Range),
        GlobalSecondaryIndexes = table.Index is { } index
            ? [new() { IndexName = index.Name, KeySchema = KeySchema(index.Hash, index.Range), Projection = new() { ProjectionType = ProjectionType.ALL } }]
            : null,
    };

    private static List<KeySchemaElement> KeySchema(KeyAttribute hash, KeyAttribute? range)
        => range is null ? [new(hash.Name, KeyType.HASH)] : [new(hash.Name, KeyType.HASH), new(range.Name, KeyType.RANGE)];

    /// <returns>Null for a missing table.</returns>
    private TableStatus? StatusOf(Table table) => _requests.Send<TableStatus?>(null, async cancel =>
    {
        try
        {
            return (await _clients.Tables.DescribeTableAsync(table.Name, cancel).ConfigureAwait(false)).Table.TableStatus;
        }
        catch (ResourceNotFoundException)
        {
            return null;
        }
    }).Value;
}
