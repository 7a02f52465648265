using System.CommandLine;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Checks.Levels;
using Tundrelle.Play.Games;
using Tundrelle.Play.Judging;

namespace Tundrelle.Play.Making;

/// <summary>Shows a designer what an outline or a part yields: writes boards that have it as level files, and plays them.</summary>
internal sealed class TryCommand : Verb
{
    private const int Boards = 20;
    private const int FirstSeed = 1_000_000;

    private readonly Argument<string[]> _names = new("names")
    {
        Description = "Outlines, parts or boards (OUTLINE/PART+PART...)",
        Arity = ArgumentArity.OneOrMore,
    };

    private readonly SourceOption _source = new();
    private readonly Option<int> _games = Number(
        "--games", "The games on each board; with 0 the files are only checked and written", 20, least: 0);
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);
    private readonly Option<string> _out = new("--out")
    {
        Description = "The folder for the level files",
        DefaultValueFactory = _ => Path.Combine("artifacts", "try"),
    };

    public TryCommand() : base("try", "Shows an outline or a part on twenty boards, which it plays and writes as level files")
    {
        Add(_names);
        foreach (var option in (Option[])[_source, _games, _jobs, _out])
            Add(option);
    }

    protected override int Run(ParseResult arguments)
    {
        var output = arguments.InvocationConfiguration.Output;
        var sources = _source.Read(arguments);
        var boards = arguments.GetRequiredValue(_names).SelectMany(name => Named(sources, name))
            .DistinctBy(static board => board.ToString()).ToList();
        string folder = Directory.CreateDirectory(arguments.GetRequiredValue(_out)).FullName;
        foreach (string earlier in Directory.GetFiles(folder, "*~*.xml"))
            File.Delete(earlier);
        int bad = 0;
        foreach (var board in boards)
        {
            string file = Path.Combine(folder, $"{board.Layout.Name}~{board.Name}.xml");
            var (fault, report) = Try(sources, board, file, arguments.GetValue(_games), arguments.GetValue(_jobs));
            bad += fault is null ? 0 : 1;
            output.WriteLine($"{(fault is null ? "ok " : "BAD")}  {board,-28}  {fault ?? report}");
        }
        output.WriteLine($"boards {boards.Count}, bad {bad}; their files are in {folder}");
        return bad == 0 ? 0 : 1;
    }

    private static IEnumerable<Filling> Named(LevelSources sources, string name)
    {
        if (sources.FillingOf(name) is { } board)
            return [board];
        var stock = new Stock(sources);
        var (outline, part) = (sources.Outlines.GetValueOrDefault(name), stock.Parts.FirstOrDefault(part => part.Part.Name == name));
        return outline is null && part is null ? throw new UsageException($"There is no outline, part or board '{name}'.")
            : new Deviser(sources, stock).Show(outline, outline is null ? part : null, Boards);
    }

    private static (string? Fault, string Report) Try(LevelSources sources, Filling board, string file, int games, int jobs)
    {
        try
        {
            var demand = new Demand(Difficulty.Medium, board.IsTimed);
            var recipe = Recipe.Plain(board, board.UsualColors) with { Limit = demand.MostLimit };
            var text = LevelComposer.Compose(recipe);
            File.WriteAllText(file, text + "\n");
            var (level, facts) = (LevelChoice.OfRecipe(recipe), sources.FactsOf(text));
            string about = $"from {facts.FirstLevel} [{string.Join(' ', facts.Held.Select(static element => element.Name))}]";
            string? fault = facts.Flaw ?? facts.Shortage
                ?? GoalsExist.FaultsOf(level.Document).FirstOrDefault()
                ?? DrawnCandiesStay.FaultOf(level);
            if (fault is not null || games == 0)
                return (fault, about);
            var played = WatchedGame.PlayMany(level, games, FirstSeed, jobs);
            var series = new Series([.. played.Select(static game => game.Result)]);
            int limit = demand.BestLimit(series, demand.MostLimit);
            var interest = Interest.Of(level, limit, played, WatchedGame.PlayMany(level, games, FirstSeed, jobs, isRandom: true));
            return (series.Problem, $"{about}  limit {limit}: wins {interest.Wins:0} % (at random {interest.RandomWins:0} %), "
                + $"idle moves {interest.Idle:0} %, interest {interest.Score}");
        }
        catch (Exception error) when (error is SourceException or LevelDocumentException)
        {
            return (error.Message, "");
        }
    }
}
