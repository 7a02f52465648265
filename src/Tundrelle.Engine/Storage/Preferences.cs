using System.Collections.Immutable;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Tundrelle.Engine.Diagnostics;

namespace Tundrelle.Engine.Storage;

/// <summary>
/// Small persistent values under text keys. The default is given in each call; reading stores nothing. Changes are saved in the
/// background from the end of their step, in two equal files whose first line is a check value, so that one can replace the other.
/// </summary>
public sealed class Preferences : ISaveSource
{
    public const string FileName = "preferences.txt", CopyName = FileName + StoredFile.Copy;

    /// <summary>Begins the first line. A line without a tab holds no value.</summary>
    private const string CheckMark = "check ";

    private readonly SaveQueue _saves;
    private ImmutableDictionary<string, string> _values = ImmutableDictionary<string, string>.Empty;

    internal Preferences(IStore store, SaveQueue saves, GameLog log)
    {
        _saves = saves;
        string? text = Read(store, FileName, log);
        bool isWhole = text is not null && IsWhole(text);
        if (!isWhole && Read(store, CopyName, log) is { } copy && IsWhole(copy))
        {
            log.Warn($"{FileName} was {(text is null ? "missing" : "damaged")}: its last good copy is used");
            text = copy;
            _saves.Add(this);
        }
        else if (!isWhole && text is not null)
        {
            log.Error($"{FileName} is damaged, and so is its copy: only what can be read of it is used");
        }
        Load(text ?? "");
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

    public void SetString(string key, string value) => Change(_values.SetItem(key, value));

    /// <summary>Adds to a counter that starts at 0.</summary>
    /// <returns>Its new value.</returns>
    public int AddInt(string key, int change = 1)
    {
        int value = GetInt(key) + change;
        SetInt(key, value);
        return value;
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public void Delete(string key) => Change(_values.Remove(key));

    /// <summary>Replaces all values with those of another world. Later changes of either do not reach the other.</summary>
    public void CopyFrom(Preferences other) => Change(other._values);

    /// <summary>Deletes the stored values whose keys are not to stay. Call it once the world has ended, as the last step of an erasure.</summary>
    public void Erase(IStore store, Func<string, bool> stays)
    {
        var rest = _values.RemoveRange(_values.Keys.Where(key => !stays(key)));
        foreach (string name in (string[])[CopyName, FileName])
        {
            if (rest.IsEmpty)
                store.Delete(name);
            else
                store.Write(name, Write(rest));
        }
    }

    IEnumerable<StoredFile> ISaveSource.TakeSnapshot()
    {
        var values = _values;
        var bytes = new Lazy<byte[]>(() => Write(values));
        return [new(FileName, bytes), new(CopyName, bytes)];
    }

    private void Change(ImmutableDictionary<string, string> values)
    {
        if (values == _values)
            return;
        _values = values;
        _saves.Add(this);
    }

    private static byte[] Write(ImmutableDictionary<string, string> values)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in values.OrderBy(static pair => pair.Key, StringComparer.Ordinal))
            text.Append(Escape(key)).Append('\t').Append(Escape(value)).Append('\n');
        return Encoding.UTF8.GetBytes($"{CheckLine(text.ToString())}\n{text}");
    }

    private static string? Read(IStore store, string name, GameLog log)
    {
        try
        {
            return store.Read(name) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            log.Error(name, error);
            return null;
        }
    }

    /// <summary>Earlier versions of the game wrote no check value; their files have a value in every line.</summary>
    private static bool IsWhole(string text)
    {
        int end = text.IndexOf('\n');
        return text.StartsWith(CheckMark, StringComparison.Ordinal)
            ? end > 0 && text[..end] == CheckLine(text[(end + 1)..])
            : text.Length > 0 && text.Split('\n', StringSplitOptions.RemoveEmptyEntries).All(static line => line.Contains('\t'));
    }

    private static string CheckLine(string text) => CheckMark + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 8);

    private void Load(string text)
    {
        var values = _values.ToBuilder();
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            int tab = line.IndexOf('\t');
            if (tab >= 0)
                values[Plain(line[..tab])] = Plain(line[(tab + 1)..]);
        }
        _values = values.ToImmutable();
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
