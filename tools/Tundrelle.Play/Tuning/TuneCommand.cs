using System.CommandLine;
using Tundrelle.Levels;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Tuning;

/// <summary>Writes the lines of a range of levels. The table is saved after each level, so a run can be stopped and started again.</summary>
internal sealed class TuneCommand : Verb
{
    private readonly LevelRange _range;
    private readonly SourceOption _source = new();
    private readonly Option<bool> _draft = new("--draft") { Description = "Pick layouts without playing; tuned levels keep their lines" };
    private readonly Option<bool> _again = new("--again") { Description = "First turn the tuned lines of the range back into drafts" };
    private readonly Option<int> _seed = Number("--seed", "Another seed picks other layouts and colours", 1, least: 0);
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);

    public TuneCommand() : base("tune", "Picks and plays a layout for each level that is not tuned yet, and writes its line")
    {
        _range = new LevelRange(this);
        foreach (var option in (Option[])[_source, _draft, _again, _seed, _jobs])
            Add(option);
    }

    protected override int Run(ParseResult arguments)
    {
        var output = arguments.InvocationConfiguration.Output;
        var (set, slots) = _range.Read(arguments);
        var sources = _source.Read(arguments);
        var table = sources.Lines(set);
        if (arguments.GetValue(_again))
            slots.Select(table.Of).OfType<LevelLine>().ToList().ForEach(line => table.Put(line with { Wins = null }));
        slots.RemoveAll(slot => IsTuned(sources, set, slot));

        bool isDraft = arguments.GetValue(_draft);
        var tuner = new Tuner(sources, set, arguments.GetValue(_seed), arguments.GetValue(_jobs));
        // Drafts beyond the range will be replaced too, so they do not narrow the choice of a tuned level.
        var pending = (isDraft ? slots : set.Slots.Where(slot => !IsTuned(sources, set, slot))).Where(slot => sources.HandMade(set, slot) is null).ToHashSet();
        int remarked = 0;
        foreach (var (index, slot) in slots.Index())
        {
            var (line, remarks) = isDraft ? tuner.Draft(slot, pending) : tuner.Tune(slot, pending);
            table.Put(line);
            pending.Remove(slot);
            if (!isDraft || index == slots.Count - 1)
                table.Save();
            remarked += remarks.Count > 0 ? 1 : 0;
            output.WriteLine($"[{index + 1}/{slots.Count}]\t{line}{(remarks.Count > 0 ? "\t! " + string.Join("; ", remarks) : "")}");
        }
        foreach (var (filling, problem) in tuner.Failed)
            output.WriteLine($"{filling} was passed over: {problem}");
        output.WriteLine($"lines {slots.Count}, with remarks {remarked}");
        return 0;
    }

    /// <summary>A line is out of date once its level was made by hand, or has lost its file or filling.</summary>
    private static bool IsTuned(LevelSources sources, LevelSet set, Slot slot) => sources.Lines(set).Of(slot) is { Wins: not null } line
        && (sources.HandMade(set, slot) is null ? sources.FillingOf(line) is not null : line.Filling is null);
}
