namespace Tundrelle.Levels.Layouts;

/// <summary>Reads a file of layouts; content/levels/layouts/README.md describes the format.</summary>
public static class LayoutReader
{
    private const int LargestSide = 12;

    /// <exception cref="SourceException" />
    public static List<Layout> Read(string text, string file)
    {
        var lines = new Queue<SourceLine>(SourceLine.Of(text, file));
        var layouts = new List<Layout>();
        while (lines.TryDequeue(out var head))
            layouts.Add(head.Words is ["layout", var name] ? ReadLayout(name, head, lines) : throw head.Fault("a layout begins with 'layout NAME'"));
        return layouts;
    }

    private static Layout ReadLayout(string name, SourceLine head, Queue<SourceLine> lines)
    {
        List<string[]> grids = [ReadGrid(head, lines)];
        while (lines.TryPeek(out var line) && line.Text == "over")
        {
            grids.Add(ReadGrid(lines.Dequeue(), lines));
            if (grids[^1].Length != grids[0].Length || grids[^1][0].Length != grids[0][0].Length)
                throw line.Fault("this grid is not as large as the first");
        }
        var layout = new Layout(name, head, grids);
        var shared = ReadStatements(lines);
        while (lines.TryPeek(out var line) && line.Words[0] == "fill")
        {
            lines.Dequeue();
            if (line.Text["fill".Length..].Split(':', 2, StringSplitOptions.TrimEntries) is not [[_, ..] filling, var first] || filling.Contains(' '))
                throw line.Fault("a filling begins with 'fill NAME:'");
            if (layout.Fillings.Exists(other => other.Name == filling))
                throw line.Fault($"{name} has two fillings named {filling}");
            layout.Fillings.Add(new(layout, filling, line, [.. shared, .. Split(line with { Text = first }), .. ReadStatements(lines)]));
        }
        return layout.Fillings.Count > 0 ? layout : throw head.Fault($"{name} has no filling");
    }

    private static string[] ReadGrid(SourceLine head, Queue<SourceLine> lines)
    {
        var rows = new List<string>();
        while (lines.TryPeek(out var line) && line.Words.All(static word => word.Length == 1 && word != "="))
        {
            string row = string.Concat(lines.Dequeue().Words);
            if (row.FirstOrDefault(static sign => !char.IsAsciiLetter(sign) && !".#_123456".Contains(sign)) is not '\0' and var unknown)
                throw line.Fault($"'{unknown}' is no sign of a grid");
            if (rows.Count > 0 && row.Length != rows[0].Length)
                throw line.Fault($"{row.Length} cells in a grid of {rows[0].Length} columns");
            rows.Add(row);
        }
        return rows is [{ Length: <= LargestSide }, ..] && rows.Count <= LargestSide
            ? [.. rows]
            : throw head.Fault($"a grid of 1 to {LargestSide} rows and columns must follow");
    }

    private static List<SourceLine> ReadStatements(Queue<SourceLine> lines)
    {
        var statements = new List<SourceLine>();
        while (lines.TryPeek(out var line) && line.Words[0] is not ("fill" or "layout"))
            statements.AddRange(Split(lines.Dequeue()));
        return statements;
    }

    private static IEnumerable<SourceLine> Split(SourceLine line)
        => line.Text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(text => line with { Text = text });
}
