using System.Text;

namespace Tundrelle.Play.Judging;

/// <summary>Sums up judged levels in blocks of 500, as a table in Markdown. content/levels/README.md shows some of its columns.</summary>
internal static class InterestTable
{
    private const int Block = 500;

    /// <param name="first">The number of the first verdict's level.</param>
    public static string Of(IReadOnlyList<Verdict> verdicts, int first)
    {
        var table = new StringBuilder();
        table.AppendLine("| levels | interest | lowest | idle moves | two kinds | filled | confetti | in band | won | random | left |");
        table.Append("|---|---|---|---|---|---|---|---|---|---|---|");
        foreach (var block in verdicts.Index().GroupBy(verdict => (first + verdict.Index - 1) / Block))
        {
            var levels = block.Select(static verdict => verdict.Item).ToList();
            string[] cells =
            [
                $"{first + block.First().Index}–{first + block.Last().Index}",
                Mean(static level => level.Score),
                $"{levels.Min(static level => level.Interest!.Score)}",
                $"{Mean(static level => level.Idle)} %",
                $"{Mean(static level => level.Mixed)} %",
                $"{Mean(static level => level.Filled)} %",
                $"{Mean(static level => level.Confetti)} %",
                $"{levels.Average(static level => level.Miss == 0 ? 100.0 : 0):0} %",
                $"{Mean(static level => level.Wins)} %",
                $"{Mean(static level => level.RandomWins)} %",
                Mean(static level => level.Left),
            ];
            table.AppendLine().Append($"| {string.Join(" | ", cells)} |");

            string Mean(Func<Interest, double> figure) => $"{levels.Average(level => figure(level.Interest!)):0}";
        }
        return table.ToString();
    }
}
