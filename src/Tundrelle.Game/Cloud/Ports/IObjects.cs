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

public static class Buckets
{
    /// <summary>The longest object that is read from a bucket.</summary>
    public static int MostBytes(this Bucket bucket) => bucket switch
    {
        Bucket.HouseAds => 8 << 20,
        Bucket.VideoAds => 64 << 20,
        _ => 4 << 20,
    };

    /// <summary>Why an object that the bucket lists could not be read.</summary>
    public static string Absence(this Bucket bucket) => $"it is missing, or longer than {bucket.MostBytes() >> 20} MB";
}

/// <summary>Files that the operator offers, under keys with "/" between their parts. Called like <see cref="ITables"/>.</summary>
public interface IObjects
{
    /// <returns>Null for a missing object, and for one that is longer than <see cref="Buckets.MostBytes"/>.</returns>
    Answer<byte[]?> Get(Bucket bucket, string key);

    Answer<Done> Put(Bucket bucket, string key, byte[] content);

    /// <returns>All keys that begin with the prefix, in order.</returns>
    Answer<IReadOnlyList<string>> List(Bucket bucket, string prefix);
}
