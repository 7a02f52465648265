using System.Globalization;

namespace Tundrelle.Game.Cloud.Ports;

/// <summary>
/// The attributes of one row, a key or an update: <c>new Row { ["Id"] = 7, ["Name"] = "Ada" }</c>. A row never changes once it is
/// made, so threads may share it.
/// </summary>
public sealed class Row
{
    private readonly Dictionary<string, Value> _attributes = new(StringComparer.Ordinal);

    public Row() { }

    /// <param name="attributes">Of two with the same name the later one counts.</param>
    public Row(IEnumerable<KeyValuePair<string, Value>> attributes)
    {
        if (attributes.TryGetNonEnumeratedCount(out int count))
            _attributes.EnsureCapacity(count);
        foreach (var (name, value) in attributes)
            _attributes[name] = value;
    }

    public IReadOnlyDictionary<string, Value> Attributes => _attributes;

    /// <summary>Null for a missing attribute; giving null leaves the attribute out.</summary>
    public Value? this[string name]
    {
        get => _attributes.TryGetValue(name, out var value) ? value : (Value?)null;
        init
        {
            if (value is { } given)
                _attributes[name] = given;
        }
    }

    /// <summary>A row whose attributes all have the same value.</summary>
    public static Row Filled(IEnumerable<string> names, Value value) => new(names.Select(name => KeyValuePair.Create(name, value)));

    public string Text(string name, string otherwise = "") => this[name]?.Text ?? otherwise;

    public int Int(string name, int otherwise = 0) => WholeNumber(name) ?? otherwise;

    /// <summary>Any client may have written a row, so anything but a 32-bit whole number reads like a missing attribute.</summary>
    public int? WholeNumber(string name) => this[name] switch
    {
        { IsNumber: true, Number: >= int.MinValue and <= int.MaxValue and var number } when decimal.IsInteger(number) => (int)number,
        { IsNumber: false } text when int.TryParse(text.Text, CultureInfo.InvariantCulture, out int number) => number,
        _ => null,
    };

    /// <summary>This row with the attributes of another one added or replaced.</summary>
    public Row With(Row other) => new(_attributes.Concat(other._attributes));

    /// <summary>Whether every attribute of the other row is in this one with the same value.</summary>
    public bool Includes(Row other) => other._attributes.All(pair => this[pair.Key] == pair.Value);

    public override string ToString()
        => string.Join(", ", _attributes.OrderBy(static pair => pair.Key, StringComparer.Ordinal).Select(static pair => $"{pair.Key}={pair.Value}"));
}
