using System.Globalization;

namespace Tundrelle.Game.Cloud.Ports;

/// <summary>The value of one attribute of a row: a text or a number.</summary>
public readonly record struct Value : IComparable<Value>
{
    private readonly string? _text;

    private Value(string? text, decimal number) => (_text, Number) = (text, number);

    public bool IsNumber => _text is null;

    /// <summary>0 for a text.</summary>
    public decimal Number { get; }

    /// <summary>A number reads as its decimal text, without trailing zeros.</summary>
    public string Text => _text ?? Number.ToString("0.############################", CultureInfo.InvariantCulture);

    public static implicit operator Value(string text) => new(text, 0);

    public static implicit operator Value(decimal number) => new(null, number);

    /// <summary>Numbers compare by size, texts by character code.</summary>
    public int CompareTo(Value other) => IsNumber && other.IsNumber ? Number.CompareTo(other.Number) : string.CompareOrdinal(Text, other.Text);

    public override string ToString() => Text;
}
