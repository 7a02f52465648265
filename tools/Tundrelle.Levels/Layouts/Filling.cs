using System.Text.RegularExpressions;

namespace Tundrelle.Levels.Layouts;

/// <summary>A board as an outline and its parts make it: what stands on its places, what drops in and what the goals are.</summary>
public sealed partial class Filling
{
    private const int FewestAllowed = 4;
    private const int Usual = 5;
    private const int MostAllowed = 6;

    /// <exception cref="SourceException" />
    public Filling(Layout layout, string name, SourceLine source, IReadOnlyList<SourceLine> statements)
    {
        (Layout, Name, Source, Statements) = (layout, name, source, statements);
        (FewestColors, MostColors) = (FewestAllowed, MostAllowed);
        if (statements.LastOrDefault(static line => line.Words[0] == "colors") is { } colors)
        {
            string[] range = colors.Words[^1].Split('-');
            FewestColors = colors.ToNumber(range[0], FewestAllowed, MostAllowed);
            MostColors = colors.ToNumber(range[^1], FewestColors, MostAllowed);
        }
        var named = statements.SelectMany(static line => ColorList().Matches(line.Text)).SelectMany(static match => match.Value);
        int highest = named.Concat(layout.Grids.SelectMany(static grid => string.Concat(grid))).Where(char.IsAsciiDigit).Append('0').Max() - '0';
        if (highest > MostColors)
            throw source.Fault($"colour {highest} is named, but the filling has at most {MostColors} colours");
        FewestColors = Math.Max(FewestColors, highest);
    }

    public Layout Layout { get; }

    public string Name { get; }

    public SourceLine Source { get; }

    public IReadOnlyList<SourceLine> Statements { get; }

    public int FewestColors { get; }

    public int MostColors { get; }

    public int UsualColors => Math.Clamp(Usual, FewestColors, MostColors);

    public bool IsTimed => Statements.Any(static line => line.Text == "timed");

    /// <summary>Some of its numbers follow the size that a level gives.</summary>
    public bool HasSize => Statements.Any(static line => line.Text.Contains('~'));

    public override string ToString() => $"{Layout.Name}/{Name}";

    [GeneratedRegex("@[0-9]+")]
    private static partial Regex ColorList();
}
