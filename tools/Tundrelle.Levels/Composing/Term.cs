namespace Tundrelle.Levels.Composing;

/// <summary>One word of a statement: a name, perhaps with colours and values, as in <c>charger@2:12:plus</c>.</summary>
internal sealed class Term
{
    private readonly string[] _values;
    private int _colorsDealt;

    public Term(string word, SourceLine source, IReadOnlyList<int> palette)
    {
        string[] parts = word.Split(':');
        string[] head = parts[0].Split('@');
        (Name, Source, _values) = (head[0], source, parts[1..]);
        Colors = head is [_, var slots] ? [.. slots.Select(slot => palette[source.ToNumber($"{slot}", 1, palette.Count) - 1])] : [];
    }

    public string Name { get; }

    public SourceLine Source { get; }

    /// <summary>The colours that it names, as level files number them.</summary>
    public IReadOnlyList<int> Colors { get; }

    public int NextColor() => Colors[_colorsDealt++ % Colors.Count];

    public string? Value(int index = 0) => _values.ElementAtOrDefault(index);

    /// <summary>Its first value, or <paramref name="usual"/> when it has none.</summary>
    public int Number(int usual, int most = int.MaxValue) => Value() is { } value ? Source.ToNumber(value, 1, most) : usual;

    public int RequiredNumber() => Value() is null ? throw Fault($"needs a number, as in {Name}:10") : Number(0);

    public SourceException Fault(string problem) => Source.Fault($"{Name} {problem}");
}
