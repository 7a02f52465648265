using System.Globalization;
using System.Text;
using Tundrelle.Engine.Diagnostics;

namespace Tundrelle.Engine.Storage;

/// <summary>Small persistent values under text keys. The default is named at each call; nothing is stored by reading.</summary>
public sealed class Preferences
{
    private const string FileName = "preferences.txt";

    private readonly IStore _store;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _changed;

    internal Preferences(IStore store, GameLog log)
    {
        _store = store;
        try
        {
            Load();
        }
        catch (Exception error) when (error is IOException or FormatException or UnauthorizedAccessException)
        {
            log.Error(FileName, error);
        }
    }

    public int GetInt(string key, int otherwise = 0)
        => _values.TryGetValue(key, out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value)
            ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0)
        => _values.TryGetValue(key, out string? text) && float.TryParse(text, CultureInfo.InvariantCulture, out float value)
            ? value : otherwise;

    public string GetString(string key, string otherwise = "") => _values.GetValueOrDefault(key, otherwise);

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void SetString(string key, string value)
    {
        if (_values.TryGetValue(key, out string? old) && old == value)
            return;
        _values[key] = value;
        _changed = true;
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public void Delete(string key) => _changed |= _values.Remove(key);

    public void DeleteAll()
    {
        _changed |= _values.Count > 0;
        _values.Clear();
    }

    /// <summary>Hands all values to the store, if any has changed.</summary>
    public void Save()
    {
        if (!_changed)
            return;
        var text = new StringBuilder();
        foreach (var (key, value) in _values)
            text.Append(Escape(key)).Append('\t').Append(Escape(value)).Append('\n');
        _store.Write(FileName, Encoding.UTF8.GetBytes(text.ToString()));
        _changed = false;
    }

    private void Load()
    {
        if (_store.Read(FileName) is not { } bytes)
            return;
        foreach (string line in Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            int tab = line.IndexOf('\t');
            if (tab >= 0)
                _values[Plain(line[..tab])] = Plain(line[(tab + 1)..]);
        }
    }

    private static string Escape(string text)
        => text.Replace("\\", "\\\\").Replace("\t", "\\t").Replace("\n", "\\n").Replace("\r", "\\r");

    private static string Plain(string text)
    {
        if (!text.Contains('\\'))
            return text;
        var plain = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (c == '\\' && i + 1 < text.Length)
                c = text[++i] switch { 't' => '\t', 'n' => '\n', 'r' => '\r', var other => other };
            plain.Append(c);
        }
        return plain.ToString();
    }
}
