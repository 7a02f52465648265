using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud.Downloads;

/// <summary>The remote values as one JSON object in the configuration bucket.</summary>
internal sealed class StoredRemoteConfig(CloudLink link) : IRemoteConfigSource
{
    private const string Key = "remote-config.json";

    public void Fetch(Action<string?> then)
        => link.Ask(static call => call.ReadText(Bucket.Config, Key), answer => then(answer.IsDone ? answer.Value ?? "{}" : null));
}
