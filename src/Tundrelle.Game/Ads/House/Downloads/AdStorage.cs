using Tundrelle.Engine.Outside;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Ads.House.Downloads;

/// <summary>Where the operator's lists and pictures come from: the web folder of the settings, or else a bucket of the cloud.</summary>
internal static class AdStorage
{
    private static readonly TimeSpan s_limit = TimeSpan.FromSeconds(20);

    /// <summary>Answers once, in a later step: the file, or null for a missing or empty one and for any failure.</summary>
    public static void Get(Bucket bucket, string folder, string name, Action<byte[]?> then)
    {
        if (HouseAdSettings.Address is { } address)
        {
            var file = new Uri($"{address.AbsoluteUri.TrimEnd('/')}/{folder}/{Uri.EscapeDataString(name)}");
            World.Current.Web.Send(new WebRequest(file) { Limit = s_limit, MostBytes = bucket.MostBytes() }, answer => then(answer is { IsSuccess: true, Body.Length: > 0 } ? answer.Body : null));
        }
        else if (DataBaseManager.instance.IsOnline)
        {
            CloudLink.Current.Ask(
                call => call.Objects.Get(bucket, $"{folder}/{name}"),
                answer => then(answer is { IsDone: true, Value: { Length: > 0 } body } ? body : null));
        }
        else
        {
            CloudLink.Current.Post(() => then(null));
        }
    }
}
