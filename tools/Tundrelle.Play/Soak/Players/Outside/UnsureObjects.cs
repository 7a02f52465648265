using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>Object storage that fails some requests.</summary>
internal sealed class UnsureObjects(IObjects objects, Trouble trouble) : IObjects
{
    public Answer<byte[]?> Get(Bucket bucket, string key) => Pass(() => objects.Get(bucket, key));

    public Answer<Done> Put(Bucket bucket, string key, byte[] content) => Pass(() => objects.Put(bucket, key, content));

    public Answer<IReadOnlyList<string>> List(Bucket bucket, string prefix) => Pass(() => objects.List(bucket, prefix));

    private Answer<T> Pass<T>(Func<Answer<T>> request) => trouble.Hits(Port.Cloud) ? Answer<T>.Failed("the storage is down") : request();
}
