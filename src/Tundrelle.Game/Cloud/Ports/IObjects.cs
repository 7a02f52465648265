namespace Tundrelle.Game.Cloud.Ports;

public enum Bucket
{
    /// <summary>Level updates and the episodes added after release.</summary>
    Levels,

    /// <summary>The remote configuration and other files of the operator.</summary>
    Config,

    /// <summary>Lists and pictures of the maker's other games.</summary>
    HouseAds,

    /// <summary>The maker's trailers, which the Windows-store edition shows as rewarded videos.</summary>
    VideoAds,
}

/// <summary>Files that the operator offers, under keys with "/" between their parts. Called like <see cref="ITables"/>.</summary>
public interface IObjects
{
    /// <returns>Null for a missing object.</returns>
    Answer<byte[]?> Get(Bucket bucket, string key);

    Answer<Done> Put(Bucket bucket, string key, byte[] content);

    /// <returns>All keys that begin with the prefix, in order.</returns>
    Answer<IReadOnlyList<string>> List(Bucket bucket, string prefix);
}
