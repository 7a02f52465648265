using System.Text;
using System.Text.Json.Nodes;
using Tundrelle.Engine;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services;

namespace Tundrelle.Play.Damage;

/// <summary>Object storage with damaged episodes and level updates, and remote values of any kind.</summary>
internal sealed class SpoiledObjects(IObjects objects, Chance chance) : IObjects
{
    private const string Episodes = "Episode-";
    private const int FirstVersion = 91;
    private const int Versions = 4;

    private static readonly string[] s_remoteKeys =
        [.. typeof(RemoteConfig).GetProperties().Where(static value => value.CanWrite).Select(static value => value.Name)];

    private static readonly string[] s_values =
    [
        "", "0", "-1", "1", "3", "40", "2147483647", "99999999999", "x", "1,2", "1-2,3-4", "Coin_5", "Coin_-5,hammer_99999999999",
    ];

    private readonly Spoiler _spoiler = new(chance);

    public int Files { get; private set; }

    public Answer<byte[]?> Get(Bucket bucket, string key)
    {
        if (key.StartsWith(Episodes, StringComparison.Ordinal))
            return GetOfEpisode(bucket, key);
        Files++;
        return bucket switch
        {
            Bucket.Config => Encoding.UTF8.GetBytes(RemoteValues()),
            Bucket.Levels => Encoding.UTF8.GetBytes(_spoiler.Spoil(DamagedLevel.AnyText(chance))),
            _ => Encoding.UTF8.GetBytes(_spoiler.Spoil("""<Games><Game name="A" url="https://example.org/1.png"/></Games>""")),
        };
    }

    public Answer<Done> Put(Bucket bucket, string key, byte[] content) => default(Done);

    /// <summary>Besides the episodes there seem to be some newer levels.</summary>
    public Answer<IReadOnlyList<string>> List(Bucket bucket, string prefix)
    {
        if (prefix.StartsWith(Episodes, StringComparison.Ordinal))
            return objects.List(bucket, prefix);
        var newer = Enumerable.Range(FirstVersion, Versions).Select(version => $"{prefix}{version}/Level-{chance.Range(1, 40)}.xml");
        return Answer<IReadOnlyList<string>>.Of([.. newer]);
    }

    /// <summary>An episode needs all its files, so most of them are whole.</summary>
    private Answer<byte[]?> GetOfEpisode(Bucket bucket, string key)
    {
        var answer = objects.Get(bucket, key);
        if (answer is not { IsDone: true, Value: { } file } || chance.Range(0, 3) > 0)
            return answer;
        Files++;
        return Encoding.UTF8.GetBytes(_spoiler.Spoil(Encoding.UTF8.GetString(file)));
    }

    private string RemoteValues()
    {
        var values = new JsonObject();
        foreach (string key in s_remoteKeys.Where(_ => chance.Range(0, 4) == 0))
            values[key] = chance.Coin() ? chance.Pick(s_values) : chance.Range(-2, 50);
        return chance.Range(0, 5) == 0 ? _spoiler.Spoil(values.ToJsonString()) : values.ToJsonString();
    }
}
