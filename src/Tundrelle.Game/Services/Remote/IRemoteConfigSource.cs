namespace Tundrelle.Game.Services;

/// <summary>Where the remote values come from.</summary>
public interface IRemoteConfigSource
{
    /// <summary>Answers once, on the world's thread: a JSON object of keys and values, "{}" when there is none, null when the request failed.</summary>
    void Fetch(Action<string?> then);
}
