using System.Globalization;
using System.Text.Json;

namespace Tundrelle.Game.Services;

/// <summary>
/// The values that the operator can tune without a new build. They are restored from the preferences, then fetched.
/// A fetch gives a missing or bad value its default; a failed fetch changes nothing and is repeated in the next session.
/// </summary>
public sealed partial class RemoteConfig
{
    private readonly World _world;
    private Dictionary<string, JsonElement> _fetched = [];

    internal RemoteConfig(World world, bool restores = true)
    {
        _world = world;
        if (restores)
            Restore();
    }

    internal event Action? Ready;

    /// <summary>Without a source the fetch finds no values.</summary>
    public IRemoteConfigSource? Source { get; set; }

    /// <summary>The fetched values are active.</summary>
    public bool isServiceReady { get; private set; }

    /// <summary>The fetched value of any key, even one that the table lacks.</summary>
    public long GetLongValue(string key, long defaultValue)
        => _fetched.TryGetValue(key, out var value) && long.TryParse(JsonTexts.Text(value), CultureInfo.InvariantCulture, out long number)
            ? number : defaultValue;

    /// <summary>The whole numbers of a list such as "10, 22, 49". Other items are skipped.</summary>
    public static List<int> Numbers(string list)
        => [.. list.Split(',').Select(static item => int.TryParse(item, CultureInfo.InvariantCulture, out int number) ? number : (int?)null).OfType<int>()];

    internal void Fetch()
    {
        if (Source is { } source)
            source.Fetch(Activate);
        else
            Activate("{}");
    }

    private void Restore()
    {
        foreach (var key in RemoteKey.All)
        {
            if (key.Mirror is { } mirror && _world.Preferences.Has(mirror))
                key.TrySet(this, _world.Preferences.GetString(mirror));
        }
    }

    private void Activate(string? json)
    {
        if (json is null)
            return;
        try
        {
            _fetched = JsonTexts.Members(json);
        }
        catch (JsonException)
        {
            _world.Log.Warn("The remote configuration is no JSON object; the values of the last run stay.");
            return;
        }
        var defaults = new RemoteConfig(_world, restores: false);
        foreach (var key in RemoteKey.All)
        {
            key.TrySet(this, key.TextIn(defaults));
            if (_fetched.TryGetValue(key.Name, out var value) && !key.TrySet(this, JsonTexts.Text(value)))
                _world.Log.Warn($"The remote value '{key.Name}' cannot be used; its default applies.");
            if (key.Mirror is { } mirror)
                _world.Preferences.SetString(mirror, key.TextIn(this));
        }
        isServiceReady = true;
        Ready?.Invoke();
    }
}
