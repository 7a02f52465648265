using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Embedded;

/// <summary>Objects as files among the player's: "cloud/BUCKET/KEY", such as "cloud/levels/KEY".</summary>
public sealed class EmbeddedObjects(IStore store) : IObjects
{
    public Answer<byte[]?> Get(Bucket bucket, string key) => EmbeddedBackEnd.Guard<byte[]?>(store, null, ()
        => store.Read(FolderOf(bucket) + key) is { } bytes && bytes.Length <= bucket.MostBytes() ? bytes : null);

    public Answer<Done> Put(Bucket bucket, string key, byte[] content) => EmbeddedBackEnd.Guard<Done>(store, null, () =>
    {
        store.Write(FolderOf(bucket) + key, content);
        return new Done();
    });

    public Answer<IReadOnlyList<string>> List(Bucket bucket, string prefix) => EmbeddedBackEnd.Guard(store, null, () =>
    {
        string folder = FolderOf(bucket);
        var keys = store.List(folder).Select(name => name[folder.Length..]).Where(key => key.StartsWith(prefix, StringComparison.Ordinal));
        return Answer<IReadOnlyList<string>>.Of([.. keys]);
    });

    private static string FolderOf(Bucket bucket) => $"{EmbeddedBackEnd.Folder}/{bucket.ToString().ToLowerInvariant()}/";
}
