namespace Tundrelle.Levels.Layouts;

/// <summary>Reads a file of layouts; content/levels/layouts/README.md describes the format.</summary>
public static class LayoutReader
{
    private const int LargestSide = 12;

    private static readonly string[] s_outlines = ["figure", "left", "right"];
    private const string Rooms = "rooms";

    /// <exception cref="SourceException" />
    public static List<Layout> Read(string text, string file)
    {
        var lines = new Queue<SourceLine>(SourceLine.Of(text, file));
        var layouts = new List<Layout>();
        while (lines.TryDequeue(out var head))
        {
            layouts.Add(head.Words is ["layout", var name, .. var chosen] && (chosen is [Rooms] || chosen.All(s_outlines.Contains))
                ? new(name, head, [ReadGrid(head, lines)]) { Chosen = chosen, HasRooms = chosen is [Rooms] }
                : throw head.Fault($"a layout begins with 'layout NAME', and after it may say '{Rooms}' or which outlines are used: {string.Join(' ', s_outlines)}"));
        }
        return layouts;
    }

    private static string[] ReadGrid(SourceLine head, Queue<SourceLine> lines)
    {
        var rows = new List<string>();
        while (lines.TryPeek(out var line) && line.Words.All(static word => word.Length == 1))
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
}
