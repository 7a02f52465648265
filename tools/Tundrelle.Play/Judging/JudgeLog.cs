namespace Tundrelle.Play.Judging;

/// <summary>The file in which judge keeps its verdicts as they come, so that a stopped run can go on.</summary>
internal sealed class JudgeLog
{
    private readonly string? _file;
    private readonly Dictionary<string, Verdict> _verdicts = [];

    /// <param name="file">Null keeps nothing.</param>
    public JudgeLog(string? file, int games, int seed, bool withInterest)
    {
        _file = file;
        if (file is null)
            return;
        string heading = $"games {games}, seed {seed}{(withInterest ? ", interest" : "")}";
        string[] lines = File.Exists(file) ? File.ReadAllLines(file) : [];
        if (lines is [var first, ..] && first != heading)
            throw new UsageException($"{file} is not the log of a run with {heading}.");
        foreach (var verdict in lines.Select(Verdict.Read).OfType<Verdict>())
            _verdicts[verdict.Level] = verdict;
        File.WriteAllLines(file, [heading, .. _verdicts.Values.Select(static verdict => verdict.ToString())]);
    }

    public Verdict GetOrAdd(string level, Func<Verdict> judge)
    {
        if (_verdicts.TryGetValue(level, out var known))
            return known;
        var verdict = judge();
        if (_file is not null)
            File.AppendAllLines(_file, [verdict.ToString()]);
        return verdict;
    }
}
