using System.CommandLine;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Templates;
using Tundrelle.Game;
using Tundrelle.Play.Checks.Levels;

namespace Tundrelle.Play.Checks;

/// <summary>Tests all content against the rules below and prints the faults with file and line.</summary>
internal sealed class CheckCommand : Verb
{
    private readonly Option<bool> _all = new("--all") { Description = "Play every level, not only the hand-made ones and one of each outline" };

    public CheckCommand() : base("check", "Tests all content and prints its faults") => Add(_all);

    private static ICheck[] Checks(bool playsAll) =>
    [
        new TemplatesLoad(),
        new ClipsLoad(),
        new CallsAnswered(),
        new NamedContent(),
        new PropertiesGiven(),
        new TextTables(),
        new CalendarRows(),
        new ProductItems(),
        new EpisodeBoxesFilled(),
        new TipRows(),
        new LessonsEnd(),
        new LessonLevelsEasy(),
        new LevelsPlayable(),
        new LevelsCounted(),
        new LevelTablesSound(),
        new GoalsExist(),
        new ElementsListed(),
        new ElementsInOrder(),
        new DrawnCandiesStay(playsAll),
        new LevelsWinnable(playsAll),
    ];

    protected override int Run(ParseResult arguments)
    {
        var checks = Checks(arguments.GetValue(_all));
        var faults = ProgressBar.Show("content", checks.Length, advance => checks.SelectMany(check =>
        {
            var found = check.Run(ShippedContent.All).ToList();
            advance(1);
            return found;
        }).Select(AtItsSource).Distinct().ToList());
        foreach (var fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "all content is sound" : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Points the fault at the source file in the repository instead of its built copy.</summary>
    private static ContentFault AtItsSource(ContentFault fault)
        => fault with { File = fault.File.Replace(ContentRoot.Folder, "content").Replace('\\', '/') };
}
