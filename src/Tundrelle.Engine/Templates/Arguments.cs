using System.Text.RegularExpressions;

namespace Tundrelle.Engine.Templates;

/// <summary>
/// The values of the {name} placeholders of an included template. The first use of a name gives its default, as in
/// {caption=OK}, so each piece can be shown alone.
/// </summary>
internal sealed partial class Arguments
{
    private readonly Dictionary<string, string> _values = new(StringComparer.Ordinal);
    private readonly HashSet<string> _used = new(StringComparer.Ordinal);

    public Arguments() { }

    /// <summary>Extends the outer arguments by one.</summary>
    public Arguments(Arguments outer, string name, string value)
    {
        foreach (var (key, known) in outer._values)
            _values[key] = known;
        _used = outer._used;
        _values[name] = value;
    }

    public void Give(string name, string value) => _values[name] = value;

    public bool IsUsed(string name) => _used.Contains(name);

    public string Fill(string text) => text.Contains('{') ? Placeholder().Replace(text, ValueOf) : text;

    private string ValueOf(Match match)
    {
        string name = match.Groups["name"].Value;
        _used.Add(name);
        if (_values.TryGetValue(name, out string? value))
            return value;
        if (!match.Groups["default"].Success)
            throw new FormatException($"nothing stands for {{{name}}}; give it a value of its own: {{{name}=...}}");
        return _values[name] = match.Groups["default"].Value;
    }

    [GeneratedRegex(@"\{(?<name>[A-Za-z]\w*)(=(?<default>[^}]*))?\}")]
    private static partial Regex Placeholder();
}
