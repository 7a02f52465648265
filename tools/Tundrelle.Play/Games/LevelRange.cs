using System.CommandLine;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Games;

/// <summary>The two options that name a run of levels.</summary>
internal sealed class LevelRange
{
    private readonly Option<string> _set = new("--set")
    {
        Description = "The levels of the map, of the tournaments or of the theme",
        DefaultValueFactory = _ => LevelSet.Normal.Name,
    };

    private readonly Option<string> _levels = new("--levels")
    {
        Description = "A-B or N, or several with commas: places in the set, counted from 1; all without it",
    };

    public LevelRange(Command command)
    {
        _set.AcceptOnlyFromAmong([.. LevelSet.All.Select(static set => set.Name)]);
        command.Add(_set);
        command.Add(_levels);
    }

    public (LevelSet Set, List<Slot> Slots) Read(ParseResult arguments)
    {
        var set = LevelSet.All.Single(set => set.Name == arguments.GetValue(_set));
        if (arguments.GetValue(_levels) is not { } text)
            return (set, [.. set.Slots]);
        return (set, [.. text.Split(',').SelectMany(range => Within(set, range))]);
    }

    private static IEnumerable<Slot> Within(LevelSet set, string range)
    {
        string[] ends = range.Split('-', 2);
        return int.TryParse(ends[0], out int first) && int.TryParse(ends[^1], out int last) && first >= 1 && first <= last && last <= set.Slots.Count
            ? set.Slots.Take((first - 1)..last)
            : throw new UsageException($"--levels takes A-B between 1 and {set.Slots.Count}, not '{range}'.");
    }
}
