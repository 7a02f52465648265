using Amazon.S3;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>The objects in S3.</summary>
/// <param name="pageSize">How many keys a page lists; 1,000 by default.</param>
internal sealed class AwsObjects(AwsClients clients, Requests requests, int? pageSize = null) : IObjects
{
    public Answer<byte[]?> Get(Bucket bucket, string key) => requests.Send<byte[]?>(null, async cancel =>
    {
        try
        {
            using var response = await clients.Objects(bucket).GetObjectAsync(NameOf(bucket), key, cancel).ConfigureAwait(false);
            return await Answers.Read(response.ResponseStream, bucket.MostBytes(), cancel).ConfigureAwait(false);
        }
        catch (AmazonS3Exception error) when (error.ErrorCode == "NoSuchKey")
        {
            return null;
        }
    });

    public Answer<Done> Put(Bucket bucket, string key, byte[] content) => requests.Do(null, cancel
        => clients.Objects(bucket).PutObjectAsync(new() { BucketName = NameOf(bucket), Key = key, InputStream = new MemoryStream(content) }, cancel));

    public Answer<IReadOnlyList<string>> List(Bucket bucket, string prefix) => requests.Send<IReadOnlyList<string>>(null, async cancel =>
    {
        var pages = clients.Objects(bucket).Paginators.ListObjectsV2(new() { BucketName = NameOf(bucket), Prefix = prefix, MaxKeys = pageSize });
        return await pages.Responses.SelectMany(static page => page.S3Objects ?? []).Select(static found => found.Key).ToListAsync(cancel).ConfigureAwait(false);
    });

    private string NameOf(Bucket bucket) => clients.Settings.NameOf(bucket);
}
