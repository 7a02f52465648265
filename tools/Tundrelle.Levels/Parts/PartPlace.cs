namespace Tundrelle.Levels.Parts;

/// <summary>A place of a part: all cells that fit a formula, or some that are picked among them.</summary>
public sealed class PartPlace
{
    private const int LargestSide = 5;
    private const int MostPicked = 5;

    /// <summary>Measures the distance to the nearest prize, diagonals included; 0 on the prize, and where there is none.</summary>
    private const string Near = "near";

    private readonly SourceLine _source;
    private readonly Func<Func<string, int>, int> _where;
    private readonly HashSet<string> _names;

    private PartPlace(string sign, SourceLine source, string where)
    {
        (Sign, _source, _where) = (sign, source, Formula.Read(where, source));
        _names = [.. where.Split([' ', '(', ')', '!'], StringSplitOptions.RemoveEmptyEntries)];
        IsNear = Names(Near);
    }

    /// <summary>One letter, or <see cref="Assembly.Color"/>.</summary>
    public string Sign { get; }

    /// <summary>How many cells or objects are picked; 0 for all cells.</summary>
    public int Count { get; private init; }

    /// <summary>The rows of each picked object, with an X for each cell that it covers.</summary>
    public IReadOnlyList<string> Shape { get; private init; } = ["X"];

    public bool IsLarge => Shape is not ["X"];

    /// <summary>It surrounds the prizes.</summary>
    public bool IsNear { get; }

    /// <summary>Its formula uses that measure.</summary>
    public bool Names(string measure) => _names.Contains(measure);

    /// <summary>Reads "w is FORMULA", "k picks 4 of FORMULA", "k picks 2 2x3 of FORMULA" or "k picks 2 .X/XX of FORMULA".</summary>
    internal static PartPlace Read(SourceLine line)
    {
        string[] words = line.Words;
        if (words[1] == "is")
            return new(words[0], line, string.Join(' ', words[2..]));
        int of = Array.IndexOf(words, "of");
        if (of is not (3 or 4))
            throw line.Fault("write 'k picks 4 of FORMULA', 'k picks 2 3x1 of FORMULA' with rows x columns, or 'k picks 2 .X/XX of FORMULA'");
        return new(words[0], line, string.Join(' ', words[(of + 1)..])) { Count = line.ToNumber(words[2], 1, MostPicked), Shape = ShapeOf(of == 4 ? words[3] : "X", line) };
    }

    /// <param name="text">Rows x columns, or a drawing with slashes between its rows.</param>
    private static string[] ShapeOf(string text, SourceLine line)
    {
        if (!text.Contains('X'))
            return text.Split('x') is [var rows, var columns] ? [.. Enumerable.Repeat(new string('X', Side(columns)), Side(rows))] : throw line.Fault($"'{text}' is no size");
        string[] shape = text.Split('/');
        return shape.All(row => row.Length == shape[0].Length && row.Contains('X') && row.All("X.".Contains)) && Math.Max(shape.Length, shape[0].Length) <= LargestSide
            ? shape : throw line.Fault($"'{text}' is no shape");

        int Side(string side) => line.ToNumber(side, 1, LargestSide);
    }

    /// <summary>The value of its formula on a cell.</summary>
    /// <param name="places">The places that were laid out before.</param>
    public int ValueAt(Outline outline, IReadOnlyDictionary<string, HashSet<Spot>> places, Spot cell) => _where(name
        => outline.Measure(name, cell) ?? (name == Near ? Distance(cell, places.GetValueOrDefault(Assembly.Prize)) : places.TryGetValue(name, out var place) ? place.Contains(cell) ? 1 : 0
            : name.Length == 1 ? 0 : throw _source.Fault($"there is no measure '{name}'")));

    private static int Distance(Spot cell, HashSet<Spot>? prizes)
        => prizes is { Count: > 0 } ? prizes.Min(prize => Math.Max(Math.Abs(prize.Row - cell.Row), Math.Abs(prize.Column - cell.Column))) : 0;
}
