using Tundrelle.Game.Editor.Model;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The syntaxes that the windows of goals and rules share.</summary>
internal static class RuleSyntax
{
    /// <summary>The counts of one ice bag after another.</summary>
    public static Syntax<IReadOnlyList<IReadOnlyList<int>>> IceBags { get; } = Syntax.List(Syntax.Numbers(""), '@', "2,5@3");

    /// <summary>An empty field and 0 stand for the usual number.</summary>
    public static Syntax<int> CountOr(int usual)
        => Syntax.Number() with { Parse = text => Syntax.Number(whenEmpty: 0).Parse(text) is > 0 and var count ? count : usual };

    /// <summary>Numbers that are used in turn. An empty field and a single 0 stand for the usual number, if there is one.</summary>
    public static Syntax<IReadOnlyList<int>> SeriesOr(int? usual, string example)
    {
        var series = Syntax.Numbers(example, separator: '/');
        return usual is { } number ? series with { Parse = text => series.Parse(text) is not ([] or [0]) and var numbers ? numbers : [number] } : series;
    }
}
