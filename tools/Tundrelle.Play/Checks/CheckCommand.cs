using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Templates;
using Tundrelle.Game;
using Tundrelle.Play.Checks.Levels;

namespace Tundrelle.Play.Checks;

/// <summary>Tests all content by the rules below and prints the faults with file and line.</summary>
internal sealed class CheckCommand : ICommand
{
    private static readonly ICheck[] s_checks =
    [
        new TemplatesLoad(),
        new ClipsLoad(),
        new CallsAnswered(),
        new NamedContent(),
        new TextTables(),
        new LevelsPlayable(),
        new LevelsCounted(),
        new GoalsExist(),
        new DrawnCandiesStay(),
        new LevelsWinnable(),
    ];

    public string Name => "check";

    public string Help => " tests all content and prints its faults";

    public int Run(string[] arguments)
    {
        var faults = s_checks.SelectMany(check => check.Run(ShippedContent.All)).Select(AtItsSource).Distinct().ToList();
        foreach (var fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "all content is sound" : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>The file to mend, as seen from the top of the repository, and not its built copy.</summary>
    private static ContentFault AtItsSource(ContentFault fault)
        => fault with { File = fault.File.Replace(ContentRoot.Folder, "content").Replace('\\', '/') };
}
