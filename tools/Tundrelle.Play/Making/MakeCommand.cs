using System.CommandLine;
using Tundrelle.Engine;
using Tundrelle.Levels;
using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Levels.Parts;
using Tundrelle.Play.Games;
using Tundrelle.Play.Tuning;

namespace Tundrelle.Play.Making;

/// <summary>Makes levels episode by episode. The table is saved after each, so a run can be stopped and started again.</summary>
internal sealed class MakeCommand : Verb
{
    /// <summary>Each outline belongs to one of so many episodes in a row, so that it is away for long.</summary>
    private const int OutlineGroups = 5;

    private readonly LevelRange _range;
    private readonly SourceOption _source = new();
    private readonly Option<bool> _again = new("--again") { Description = "Make levels again that are made already" };
    private readonly Option<int> _seed = Number("--seed", "Another seed makes other levels", 1, least: 0);
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);

    private readonly Option<string> _write = new("--write") { Description = "Write the levels of the range into this folder as files, and make none" };

    public MakeCommand() : base("make", "Makes the levels of a range: composes boards, plays them and keeps the best")
    {
        _range = new LevelRange(this);
        foreach (var option in (Option[])[_source, _again, _seed, _jobs, _write])
            Add(option);
    }

    protected override int Run(ParseResult arguments)
    {
        var output = arguments.InvocationConfiguration.Output;
        var (set, slots) = _range.Read(arguments);
        var sources = _source.Read(arguments);
        var table = sources.Lines(set);
        if (arguments.GetValue(_write) is { } folder)
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(folder);
            foreach (var slot in slots)
                File.WriteAllText(Path.Combine(folder, $"{slot.Name}.xml"), sources.Level(set, slot) + "\n");
            return 0;
        }
        var stock = new Stock(sources);
        var arc = new Arc(stock, set);
        var chooser = new Chooser(sources, set, stock, Effort.Usual);
        int seed = arguments.GetValue(_seed);
        bool again = arguments.GetValue(_again);
        var places = set.Slots.Index().ToDictionary(static place => place.Item, static place => place.Index);
        var episodes = slots.GroupBy(slot => places[slot] / LevelSet.LevelsPerEpisode).ToList();
        int done = 0;
        Parallel.ForEach(episodes, new() { MaxDegreeOfParallelism = arguments.GetValue(_jobs) }, episode =>
        {
            var outlines = stock.Outlines.Where((_, index) => index % OutlineGroups == episode.Key % OutlineGroups).ToList();
            var recent = new List<Filling>();
            foreach (var slot in episode)
            {
                if (sources.HandMade(set, slot) is not null || !again && IsMade(table.Of(slot)))
                    continue;
                var chance = new Chance((ulong)seed * 1_000_003 + (ulong)places[slot]);
                string? before = GoalAt(places[slot] - 1), after = GoalAt(places[slot] + 1);
                var made = chooser.Choose(arc.Of(slot), [.. outlines.Where(outline => !recent.Exists(other => other.Layout.Name == outline.Layout.Name))], chance,
                    filling => sources.FactsOf(filling).Goal is var goal && goal != before && goal != after && !recent.TakeLast(5).Any(other => IsAlike(other, filling)));
                lock (table)
                {
                    if (made is null)
                    {
                        output.WriteLine($"{slot.Name}\tnothing fits");
                        continue;
                    }
                    table.Put(made.Line);
                    recent.Add(sources.FillingOf(made.Line)!);
                    output.WriteLine($"{made.Line}\t{made.Interest.Score}\t{made.Interest.RandomWins:0}\t{made.Interest.Filled:0}\t{made.Interest.Confetti:0}\t{made.Flaw:0.#}\t{arc.Of(slot).Role}");
                }
            }
            lock (table)
            {
                table.Save();
                output.WriteLine($"episode {episode.Key + 1} done, {++done} of {episodes.Count}");
            }
        });
        return 0;

        string? GoalAt(int place)
        {
            lock (table)
            {
                if (set.Slots.ElementAtOrDefault(place) is not { } slot)
                    return null;
                try
                {
                    return sources.FactsOf(sources.Level(set, slot)).Goal;
                }
                catch (SourceException)
                {
                    return null;
                }
            }
        }
    }

    private static bool IsMade(LevelLine? line) => line is { Wins: not null, Filling: { } filling } && filling.Contains(Assembly.Joint);

    private static bool IsAlike(Filling one, Filling two) => one.Name.Split(Assembly.Joint)[0] == two.Name.Split(Assembly.Joint)[0];
}
