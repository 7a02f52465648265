using System.Collections.Concurrent;
using System.CommandLine;
using Tundrelle.Levels;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Making;

/// <summary>Makes levels episode by episode. The table is saved after each, so a run can be stopped and started again.</summary>
internal sealed class MakeCommand : Verb
{
    private readonly LevelRange _range;
    private readonly SourceOption _source = new();
    private readonly Option<bool> _again = new("--again") { Description = "Make levels again that are made already" };
    private readonly Option<bool> _tune = new("--tune")
    {
        Description = "Keep the boards, and only set their sizes, limits and stars again",
    };

    private readonly Option<bool> _retask = new("--retask")
    {
        Description = "Give levels that are made already the tasks that the arc deals now, and keep of their boards what suits these",
    };

    private readonly Option<int> _seed = Number("--seed", "Another seed makes other levels", 1, least: 0);
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);
    private readonly Option<string> _files = new("--files")
    {
        Description = "Only write the levels of the range into this folder, to look at them",
    };

    public MakeCommand() : base(
        "make", "Makes the levels of a range: composes boards, plays them and keeps the best. Hand-made levels are only measured")
    {
        _range = new LevelRange(this);
        foreach (var option in (Option[])[_source, _again, _tune, _retask, _seed, _jobs, _files])
            Add(option);
    }

    protected override int Run(ParseResult arguments)
    {
        var output = arguments.InvocationConfiguration.Output;
        var (set, slots) = _range.Read(arguments);
        var sources = _source.Read(arguments);
        if (arguments.GetValue(_files) is { } folder)
        {
            Write(sources, set, slots, folder);
            return 0;
        }
        var table = sources.Lines(set);
        var maker = new EpisodeMaker(sources, set, arguments.GetValue(_seed));
        var change = arguments.GetValue(_tune) ? Change.Limits : arguments.GetValue(_retask) ? Change.Task : Change.Board;
        bool takesAll = arguments.GetValue(_again) || change == Change.Limits;
        var wanted = slots.Where(slot => takesAll || !IsDone(slot)).ToHashSet();
        var episodes = EpisodesOf(set, wanted);
        var (done, failed) = (0, 0);
        Lock printing = new();
        var jobs = new ParallelOptions { MaxDegreeOfParallelism = arguments.GetValue(_jobs) };
        Parallel.ForEach(Partitioner.Create(episodes, EnumerablePartitionerOptions.NoBuffering), jobs, episode =>
        {
            maker.Make(episode, wanted, change, Report);
            lock (printing)
            {
                table.Save();
                output.WriteLine($"episode {episode + 1} is done, {++done} of {episodes.Count}");
            }
        });
        output.WriteLine($"levels {wanted.Count}, failed {failed}");
        return failed == 0 ? 0 : 1;

        bool IsDone(Slot slot) => maker.HasItsShape(slot) && (change == Change.Task ? maker.HasItsTask(slot) : maker.IsMade(slot));

        void Report(Slot slot, Made? made)
        {
            string note = made?.Flaw > 0 ? "\t! off its band" : "";
            lock (printing)
            {
                failed += made is null ? 1 : 0;
                output.WriteLine(made is null ? $"{slot.Name}\tnothing fits" : $"{made.Line}\t{made.Interest}{note}");
            }
        }
    }

    /// <summary>The episodes of some levels, from both ends inwards, so that a run which is cut short leaves whole stretches.</summary>
    private static List<int> EpisodesOf(LevelSet set, HashSet<Slot> levels)
    {
        int last = set.Slots.Count / LevelSet.LevelsPerEpisode - 1;
        var places = set.Slots.Index().Where(place => levels.Contains(place.Item)).Select(static place => place.Index);
        var episodes = places.Select(static place => place / LevelSet.LevelsPerEpisode).Distinct();
        return [.. episodes.OrderBy(episode => Math.Min(episode, last - episode))];
    }

    private static void Write(LevelSources sources, LevelSet set, List<Slot> slots, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var slot in slots)
            File.WriteAllText(Path.Combine(folder, $"{slot.Name}.xml"), sources.Level(set, slot) + "\n");
    }
}
