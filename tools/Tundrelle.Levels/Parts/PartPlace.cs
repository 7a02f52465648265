namespace Tundrelle.Levels.Parts;

/// <summary>A place of a part: all cells that fit a formula, or some that are picked among them.</summary>
public sealed class PartPlace
{
    private const int LargestSide = 5;

    private readonly SourceLine _source;
    private readonly Func<Func<string, int>, int> _where;

    private PartPlace(string sign, SourceLine source, string where) => (Sign, _source, _where) = (sign, source, Formula.Read(where, source));

    /// <summary>One letter, or <see cref="Assembly.Color"/>.</summary>
    public string Sign { get; }

    /// <summary>How many cells or objects are picked; 0 for all cells.</summary>
    public int Count { get; private init; }

    /// <summary>The rows and columns of each picked object.</summary>
    public (int Rows, int Columns) Size { get; private init; } = (1, 1);

    public bool IsLarge => Size != (1, 1);

    /// <summary>Its formula uses that measure.</summary>
    public bool Names(string measure) => _source.Words.Contains(measure) || _source.Words.Contains("(" + measure);

    /// <summary>Reads "w is FORMULA", "k picks 4 of FORMULA" or "k picks 2 2x3 of FORMULA".</summary>
    internal static PartPlace Read(SourceLine line)
    {
        string[] words = line.Words;
        if (words[1] == "is")
            return new(words[0], line, string.Join(' ', words[2..]));
        int of = Array.IndexOf(words, "of");
        if (of is not (3 or 4))
            throw line.Fault("write 'k picks 4 of FORMULA' or 'k picks 2 3x1 of FORMULA', with rows x columns");
        int[] size = of == 4 ? [.. words[3].Split('x').Select(side => line.ToNumber(side, 1, LargestSide))] : [1, 1];
        return new(words[0], line, string.Join(' ', words[(of + 1)..])) { Count = line.ToNumber(words[2], 1, 8), Size = (size[0], size[^1]) };
    }

    /// <summary>The value of its formula on a cell.</summary>
    /// <param name="places">The places that were laid out before.</param>
    public int ValueAt(Outline outline, IReadOnlyDictionary<string, HashSet<Spot>> places, Spot cell) => _where(name
        => outline.Measure(name, cell) ?? (places.TryGetValue(name, out var place) ? place.Contains(cell) ? 1 : 0
            : name.Length == 1 ? 0 : throw _source.Fault($"there is no measure '{name}'")));
}
