using System.CommandLine;
using Tundrelle.Game;
using Tundrelle.Game.Tutorials;

namespace Tundrelle.Play.Checks;

/// <summary>Walks lessons on many seeds, where <c>check</c> has time for a few only.</summary>
internal sealed class LessonsCommand : Verb
{
    private readonly Argument<string[]> _scripts = new("scripts")
    {
        Description = "The names of the scripts; all when none is given",
        Arity = ArgumentArity.ZeroOrMore,
    };

    private readonly Option<int> _seeds = Number("--seeds", "How often each lesson is walked", 100);
    private readonly Option<int> _jobs = Jobs();

    public LessonsCommand() : base("lessons", "Follows lessons through the pointer and counts how many reach their end")
    {
        Add(_scripts);
        Add(_seeds);
        Add(_jobs);
    }

    protected override int Run(ParseResult arguments)
    {
        var content = ShippedContent.All;
        if (LessonTrial.FindFaults(content) is [var fault, ..])
            throw new UsageException(fault.ToString());
        string[] scripts = arguments.GetValue(_scripts) is [_, ..] named ? named : [.. LessonTrial.Scripts(content)];
        var walks = ProgressBar.Show("lessons", scripts.Length, advance => Array.ConvertAll(scripts, script =>
        {
            var result = LessonWalks.Play(content, script, arguments.GetValue(_seeds), arguments.GetValue(_jobs));
            advance(1);
            return result;
        }));
        foreach (var result in walks)
            Console.WriteLine(result);
        return Array.TrueForAll(walks, static result => result.IsSound) ? 0 : 1;
    }
}
