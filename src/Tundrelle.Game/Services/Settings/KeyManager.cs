using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Tundrelle.Game.Services.Settings;

/// <summary>
/// The operator's settings (docs/settings.md): named values, and the keys of outside services grouped by plug-in. They do not
/// change while the game runs. No lookup fails: a missing value gives the caller's default, a bad one also one warning.
/// </summary>
public sealed class KeyManager
{
    public const string FileName = "settings.json";

    private static readonly string s_builtVersion = typeof(KeyManager).Assembly.GetName().Version!.ToString(3);

    private readonly Dictionary<string, JsonElement> _settings = [];
    private readonly HashSet<string> _reported = [];
    private readonly Action<string> _warn;

    private sealed class Shared
    {
        public KeyManager? Instance;
    }

    /// <param name="json">The content of a settings file; null when there is none.</param>
    /// <param name="warn">Gets the warnings. They name a key and never quote its value.</param>
    public KeyManager(string? json, Action<string> warn)
    {
        _warn = warn;
        try
        {
            if (json is not null)
                _settings = JsonTexts.Members(json);
        }
        catch (JsonException error)
        {
            warn($"The settings are no JSON object (line {(error.LineNumber ?? 0) + 1}); the defaults apply.");
        }
    }

    /// <summary>The world's settings: those given to <see cref="Initialize"/>, or else the file in its data folder.</summary>
    public static KeyManager Instance => World.Current.Shared<Shared>().Instance ?? Initialize();

    /// <summary>The version that the game shows and reports.</summary>
    public string Version => GetFieldValue_string("Version", s_builtVersion);

    /// <summary>Gives the world its settings. Call it before the game begins.</summary>
    /// <param name="json">Without it the file in the data folder is read.</param>
    public static KeyManager Initialize(string? json = null)
    {
        var world = World.Current;
        return world.Shared<Shared>().Instance = new KeyManager(json ?? ReadFile(world), world.Log.Warn);
    }

    /// <summary>A key of an outside service, as stored, even when it is empty.</summary>
    public string GetPlugInKey(string plugInName, string keyName, string DefaultValue)
    {
        if (!_settings.TryGetValue(plugInName, out var plugIn))
            return DefaultValue;
        if (plugIn.ValueKind != JsonValueKind.Object)
            return Refuse(plugInName, DefaultValue);
        return JsonTexts.Members(plugIn).TryGetValue(keyName, out var key)
            ? JsonTexts.Text(key) ?? Refuse($"{plugInName}.{keyName}", DefaultValue)
            : DefaultValue;
    }

    public bool GetFieldValue_bool(string fieldName, bool DefaultValue) => Parsed(fieldName, DefaultValue);

    public int GetFieldValue_int(string FieldName, int DefaultValue) => Parsed(FieldName, DefaultValue);

    [Dormant("no setting is a fraction")]
    public float GetFieldValue_float(string FieldName, float DefaultValue)
        => Parsed(FieldName, DefaultValue) is var value && float.IsFinite(value) ? value : Refuse(FieldName, DefaultValue);

    /// <summary>An empty text gives the default too.</summary>
    public string GetFieldValue_string(string FieldName, string DefaultValue)
        => Parsed(FieldName, DefaultValue) is { Length: > 0 } text ? text : DefaultValue;

    /// <summary>Reports, once for each key, a value that cannot be used.</summary>
    /// <returns>The default.</returns>
    public T Refuse<T>(string key, T DefaultValue)
    {
        if (_reported.Add(key))
            _warn($"The setting '{key}' has a value that cannot be used; its default applies.");
        return DefaultValue;
    }

    private T Parsed<T>(string name, T otherwise) where T : IParsable<T>
    {
        if (!_settings.TryGetValue(name, out var setting))
            return otherwise;
        return T.TryParse(JsonTexts.Text(setting), CultureInfo.InvariantCulture, out var value) ? value : Refuse(name, otherwise);
    }

    private static string? ReadFile(World world)
    {
        try
        {
            return world.Store.Read(FileName) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            world.Log.Warn($"{FileName} cannot be read; the defaults apply. {error.Message}");
            return null;
        }
    }
}
