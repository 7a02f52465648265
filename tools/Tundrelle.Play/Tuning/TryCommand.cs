using System.CommandLine;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Checks.Levels;
using Tundrelle.Play.Games;
using Tundrelle.Play.Making;

namespace Tundrelle.Play.Tuning;

/// <summary>Tells a designer whether each filling of a layout can be tuned, and writes it as a level file to look at.</summary>
internal sealed class TryCommand : Verb
{
    private const double UsualLength = .3;

    /// <summary>A part is shown on so many boards.</summary>
    private const int BoardsOfPart = 20;

    private readonly Argument<string[]> _names = new("names") { Description = "Layouts, fillings (LAYOUT/FILLING), files (NAME.layout) or parts", Arity = ArgumentArity.OneOrMore };
    private readonly SourceOption _source = new();
    private readonly Option<int> _games = Number("--games", "The games for each setting; with 0 the files are only checked and written", 20, least: 0);
    private readonly Option<int> _jobs = Jobs(Environment.ProcessorCount);
    private readonly Option<string> _out = new("--out") { Description = "The folder for the level files", DefaultValueFactory = _ => Path.Combine("artifacts", "try") };

    public TryCommand() : base("try", "Plays layouts in all their fillings and writes each as a level file")
    {
        Add(_names);
        foreach (var option in (Option[])[_source, _games, _jobs, _out])
            Add(option);
    }

    protected override int Run(ParseResult arguments)
    {
        var output = arguments.InvocationConfiguration.Output;
        var sources = _source.Read(arguments);
        var fillings = arguments.GetRequiredValue(_names).SelectMany(name => Named(sources, name)).Distinct().ToList();
        var prober = arguments.GetValue(_games) is > 0 and var games ? new Prober(games, arguments.GetValue(_jobs)) : null;
        string folder = Directory.CreateDirectory(arguments.GetRequiredValue(_out)).FullName;
        foreach (string earlier in Directory.GetFiles(folder, "*~*.xml"))
            File.Delete(earlier);
        int unfit = 0;
        foreach (var filling in fillings)
        {
            var (isFit, report) = Try(sources, filling, prober, Path.Combine(folder, $"{filling.Layout.Name}~{filling.Name}.xml"));
            unfit += isFit ? 0 : 1;
            output.WriteLine($"{(isFit ? "ok " : "BAD")}  {filling,-28}  {report}");
        }
        output.WriteLine($"fillings {fillings.Count}, bad {unfit}; their files are in {folder}");
        return unfit == 0 ? 0 : 1;
    }

    private static List<Filling> Named(LevelSources sources, string name)
    {
        var named = sources.Fillings
            .Where(filling => name == filling.Layout.Name || name == filling.ToString() || Path.GetFileName(name) == Path.GetFileName(filling.Source.File)).ToList();
        if (named.Count == 0 && sources.Parts.ContainsKey(name) && new Stock(sources) is var stock)
            return [.. new Deviser(sources, stock).Show(stock.Parts.Single(part => part.Part.Name == name), BoardsOfPart)];
        if (named.Count == 0 && sources.FillingOf(name) is { } made)
            return [made];
        return named.Count > 0 ? named : throw new UsageException($"There is no layout, filling, file or part '{name}'.");
    }

    private static (bool IsFit, string Report) Try(LevelSources sources, Filling filling, Prober? prober, string file)
    {
        try
        {
            var recipe = Recipe.Plain(filling, filling.UsualColors);
            var ordinary = new Demand(Difficulty.Medium, filling.IsTimed);
            Save(recipe with { Limit = ordinary.MostLimit });
            var facts = sources.FactsOf(filling);
            string about = $"from {facts.FirstLevel} [{string.Join(' ', facts.Held.Select(static element => element.Name))}]";
            if ((facts.Flaw ?? FaultOf(recipe) ?? FaultOf(Recipe.Plain(filling, filling.FewestColors) with { IsMirrored = true })) is { } fault)
                return (false, fault);
            if (prober is null)
                return (true, about);
            var fit = prober.Find(filling, ordinary, UsualLength);
            if (fit.Games.Problem is { } problem)
                return (false, problem);
            Save(Recipe.Plain(filling, fit.Colors) with { Size = fit.Size, Limit = fit.Limit });
            var hard = prober.Find(filling, ordinary with { Difficulty = Difficulty.Hard }, UsualLength);
            return (fit.Flaw == 0, $"{about}  {fit.Colors} colours, size {fit.Size}: limit {fit.Limit} wins {fit.Games.Wins(fit.Limit):0} % and leaves "
                + $"{fit.Games.Left(fit.Limit)}; {(hard.Flaw == 0 ? "can" : "cannot")} be hard");
        }
        catch (Exception error) when (error is SourceException or LevelDocumentException)
        {
            return (false, error.Message);
        }

        void Save(Recipe recipe) => File.WriteAllText(file, LevelComposer.Compose(recipe) + "\n");

        string? FaultOf(Recipe recipe)
        {
            var level = LevelChoice.OfRecipe(recipe);
            return sources.FactsOf(LevelComposer.Compose(recipe)).Shortage ?? GoalsExist.FaultsOf(level.Document).FirstOrDefault() ?? DrawnCandiesStay.FaultOf(level);
        }
    }
}
