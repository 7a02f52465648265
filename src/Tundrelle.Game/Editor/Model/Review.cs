using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Editor.Model;

/// <summary>What saving a draft now would come to.</summary>
/// <param name="Completed">The level with the defaults of a save.</param>
/// <param name="Problems">The gravest first.</param>
/// <param name="Text">The file; null when a problem forbids saving.</param>
public sealed record Review(LevelDocument Completed, IReadOnlyList<Problem> Problems, string? Text)
{
    public static Review Of(LevelDraft draft, IReadOnlyList<IDraftRules> windows)
    {
        List<Problem> problems =
        [
            .. draft.BadTexts.Select(static typed => new Problem(Severity.Error, $"{typed.Label}: {typed.Fault}.") { Window = typed.Window }),
            .. windows.SelectMany(window => window.Problems(draft.Level).Select(problem => problem with { Window = problem.Window ?? window.Title })),
        ];
        var completed = SaveDefaults.Apply(windows.Aggregate(draft.Level, static (level, window) => window.ApplyDefaults(level)), draft);
        var written = SaveDefaults.LeaveOutUnusedTargets(windows.Aggregate(completed, static (level, window) => window.LeaveOut(level)), draft.Original);
        string? text = null;
        try
        {
            text = draft.Source is null ? written.Write() : written.WriteOver(draft.Source);
            LevelSupport.Check(written, "level");
        }
        catch (LevelDocumentException fault)
        {
            // A window that has reported an error has named this fault better.
            string? window = WindowOf(fault.Element, windows);
            if (!problems.Exists(problem => problem.Severity == Severity.Error && problem.Window == window))
                problems.Add(new(Severity.Error, $"{fault.Element}: {fault.Problem}.") { Window = window });
        }
        bool isRefused = problems.Exists(static problem => problem.Severity == Severity.Error);
        return new(completed, [.. problems.OrderBy(static problem => problem.Severity)], isRefused ? null : text);
    }

    /// <summary>The window that lists the longest prefix of this element's name.</summary>
    private static string? WindowOf(string element, IReadOnlyList<IDraftRules> windows)
        => (from window in windows
            from start in window.Elements
            where element.StartsWith(start, StringComparison.Ordinal)
            orderby start.Length descending
            select window.Title).FirstOrDefault();
}
