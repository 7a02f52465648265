using System.Text.RegularExpressions;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Cloud;

/// <summary>Where the AWS back end is (docs/cloud.md). Not a record, so that printing it cannot reveal the pool id.</summary>
public sealed partial class CloudSettings
{
    private const string Group = "DataBaseManager";

    public CloudSettings(KeyManager settings)
    {
        IdentityPoolId = Read("IdentityPoolId", "", PoolId().IsMatch);
        Region = Read("Region", UsesAws ? IdentityPoolId.Split(':')[0] : "us-east-1", PlainName().IsMatch);
        AdsRegion = Read("AdsRegion", "us-west-2", PlainName().IsMatch);
        ServiceAddress = Read("ServiceURL", "", IsSafeAddress) is { Length: > 0 } address ? new(address) : null;
        LevelsBucket = Read("LevelsBucket", "tundrelle-levels", PlainName().IsMatch);
        ConfigBucket = Read("ConfigBucket", "tundrelle-config", PlainName().IsMatch);
        HouseAdsBucket = Read("HouseAdsBucket", "spotadlive", PlainName().IsMatch);
        VideoAdsBucket = Read("VideoAdsBucket", "windowsvideoads", PlainName().IsMatch);

        string Read(string key, string otherwise, Func<string, bool> isGood) => settings.GetPlugInKey(Group, key, "") switch
        {
            "" => otherwise,
            var value => isGood(value) ? value : settings.Refuse($"{Group}.{key}", otherwise),
        };
    }

    /// <summary>Empty for the embedded back end.</summary>
    public string IdentityPoolId { get; }

    public bool UsesAws => IdentityPoolId.Length > 0;

    public string Region { get; }

    /// <summary>The region of the buckets with house ads and trailers, which several games may share.</summary>
    public string AdsRegion { get; }

    /// <summary>One address for all three services, in place of those of the region.</summary>
    public Uri? ServiceAddress { get; }

    public string LevelsBucket { get; }

    public string ConfigBucket { get; }

    public string HouseAdsBucket { get; }

    public string VideoAdsBucket { get; }

    public string NameOf(Bucket bucket) => bucket switch
    {
        Bucket.Levels => LevelsBucket,
        Bucket.HouseAds => HouseAdsBucket,
        Bucket.VideoAds => VideoAdsBucket,
        _ => ConfigBucket,
    };

    public string RegionOf(Bucket bucket) => bucket is Bucket.HouseAds or Bucket.VideoAds ? AdsRegion : Region;

    private static bool IsSafeAddress(string text) => Uri.TryCreate(text, UriKind.Absolute, out var address) && Web.IsAllowed(address);

    [GeneratedRegex(@"^[a-z0-9-]+:[0-9a-f-]+\z")]
    private static partial Regex PoolId();

    [GeneratedRegex(@"^[a-z0-9][a-z0-9.-]{2,62}\z")]
    private static partial Regex PlainName();
}
