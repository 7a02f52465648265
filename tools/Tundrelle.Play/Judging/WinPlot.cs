using System.Text;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Judging;

/// <summary>Draws the win rate over the level number as SVG, in front of the bands.</summary>
internal static class WinPlot
{
    private const int Left = 48;
    private const int Top = 36;
    private const int Width = 1100;
    private const int Height = 300;
    private const int MostTicks = 12;

    private static readonly int[] s_tickSteps = [1, 2, 5, 10, 20, 50, 100, 200, 500, 1000];

    private static readonly (string Name, string Color, Difficulty[] Difficulties)[] s_kinds =
    [
        ("easy", "#e08a1e", [Difficulty.EasyMedium]),
        ("ordinary", "#2f7fd0", [Difficulty.Medium, Difficulty.MediumPlus]),
        ("hard", "#b03fb8", [Difficulty.Hard]),
        ("lesson", "#2c9a4b", [Difficulty.Easy]),
    ];

    /// <param name="first">The number of the first verdict's level.</param>
    public static string Of(IReadOnlyList<Verdict> verdicts, int first)
    {
        var svg = new StringBuilder();
        svg.Append($"<svg xmlns='http://www.w3.org/2000/svg' width='{Left + Width + 24}' height='{Top + Height + 30}'")
            .AppendLine(" font-family='sans-serif' font-size='12'>");
        svg.Append("<rect width='100%' height='100%' fill='white'/>")
            .AppendLine($"<text x='{Left}' y='20' font-weight='bold'>Games won by the simple player, by level</text>");
        for (int wins = 0; wins <= 100; wins += 20)
            svg.AppendLine($"<path d='M{Left} {Y(wins)}h{Width}' stroke='#ddd'/><text x='{Left - 6}' y='{Y(wins) + 4}' text-anchor='end'>{wins} %</text>");
        int step = s_tickSteps.First(step => verdicts.Count / step <= MostTicks);
        foreach (int level in Enumerable.Range(first, verdicts.Count).Where(level => level % step == 0))
            svg.AppendLine($"<text x='{X(level - first):0}' y='{Top + Height + 20}' text-anchor='middle'>{level}</text>");
        foreach (var (index, (name, color, difficulties)) in s_kinds.Index())
        {
            var dots = verdicts.Index().Where(dot => difficulties.Contains(dot.Item.Difficulty)).Select(dot => $"M{X(dot.Index):0.#} {Y(dot.Item.Wins)}h.1");
            var (start, end) = (BandOf(verdicts[0]), BandOf(verdicts[^1]));
            svg.Append($"<path d='M{Left} {Y(start.Most)}L{Left + Width} {Y(end.Most)}V{Y(end.Least)}L{Left} {Y(start.Least)}z'")
                .AppendLine($" fill='{color}' fill-opacity='0.1'/>");
            svg.AppendLine($"<path d='{string.Concat(dots)}' stroke='{color}' stroke-width='{(verdicts.Count > Width ? 2 : 5)}' stroke-linecap='round'/>");
            svg.AppendLine($"<text x='{Left + Width - 110 * (s_kinds.Length - index)}' y='20' fill='{color}'>{name}</text>");

            (int Least, int Most) BandOf(Verdict verdict) => (Band.Of(difficulties[^1], verdict.Level).Least, Band.Of(difficulties[0], verdict.Level).Most);
        }
        return svg.AppendLine("</svg>").ToString();

        double X(int index) => Left + (index + .5) * Width / verdicts.Count;

        static int Y(int wins) => Top + Height - wins * Height / 100;
    }
}
