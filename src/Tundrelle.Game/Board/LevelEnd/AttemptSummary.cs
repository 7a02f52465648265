using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.LevelEnd;

/// <summary>Describes what an attempt has left undone, for the level's record. Make it before any goal is met.</summary>
internal sealed class AttemptSummary(GamePlay board)
{
    private static readonly LevelGoal[] s_bosses = [Objective.FirstBoss, Objective.SecondBoss];

    private readonly LevelGoal[] _goals = [.. board.Goals.Counted];

    /// <summary>
    /// At most three: the counts of the ordinary goals in the HUD's order, a met one as 0; the first sweet for the table; and the
    /// boss's health. A plain count of sweets and the health repeat the counts before them.
    /// </summary>
    public IEnumerable<string> Entries => AllEntries().Where(static entry => entry.Length > 0);

    private IEnumerable<string> AllEntries()
    {
        string counts = _goals.Where(static goal => !IsForTable(goal))
            .Aggregate("", (text, goal) => Join(text, Described(goal) ?? $"{board.Goals.Left(goal)}"));
        yield return counts;

        foreach (var sweet in _goals.Where(IsForTable).Take(1))
            yield return Described(sweet) ?? (counts = Join(counts, board.Goals.Left(sweet) is var left and > 0 ? $"{left}_" : ""));

        foreach (string health in s_bosses.Select(Described).OfType<string>())
            yield return Join(counts.TrimEnd('_'), health);
    }

    private string? Described(LevelGoal goal)
        => board.Elements.Present.Select(element => element.DescribeRemains(goal)).FirstOrDefault(static text => text is not null);

    private static bool IsForTable(LevelGoal goal) => Catalogue.LookOf(goal)?.IsForTable == true;

    private static string Join(string first, string second) => first.Length > 0 && second.Length > 0 ? $"{first}_{second}" : first + second;
}
