namespace Tundrelle.Levels.Elements;

/// <summary>A row of the table of elements.</summary>
/// <param name="FirstLevel">The level that introduces it; <see cref="Never"/> for one that no level may hold.</param>
/// <param name="Symbol">The map symbol of the levels that ask for it.</param>
/// <param name="Tip">The loading tip that explains it; 0 for none.</param>
/// <param name="Danger">1 when it spoils a level if left alone, 2 when it can end the level, 0 otherwise.</param>
/// <param name="Marks">What in a level file shows that the level has it; see <see cref="LevelMarks"/>.</param>
public sealed record ElementInfo(string Name, int FirstLevel, string? Symbol, int Tip, int Danger, IReadOnlySet<string> Marks)
{
    public const string TableFile = "elements.txt";
    public const int Never = int.MaxValue;

    /// <exception cref="SourceException" />
    public static List<ElementInfo> ReadTable(string text, string file) => [.. SourceLine.Of(text, file).Select(Read)];

    private static ElementInfo Read(SourceLine line) => line.Words is [var name, var first, var symbol, var tip, .. var marks]
        ? new(name, first == "never" ? Never : line.ToNumber(first, least: 1), symbol == "-" ? null : symbol, tip == "-" ? 0 : line.ToNumber(tip.TrimEnd('!')),
            tip.Count(static sign => sign == '!'), marks.SelectMany(mark => Expand(mark, line)).ToHashSet())
        : throw line.Fault("a row has a name, a first level, a symbol, a tip and marks");

    /// <summary>F1-3,9 stands for F1, F2, F3 and F9.</summary>
    private static IEnumerable<string> Expand(string mark, SourceLine line) => mark[0] == '<' ? [mark] :
        from range in mark[1..].Split(',')
        let ends = Array.ConvertAll(range.Split('-'), end => line.ToNumber(end))
        from number in Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)
        select $"{mark[0]}{number}";
}
