using System.CommandLine;
using Tundrelle.Game.Editor;

namespace Tundrelle.Play.Games;

internal sealed class GroupCommand : Verb
{
    private readonly Argument<string> _source = new("source") { Description = "The folder with the level files" };
    private readonly Argument<string> _destination = new("destination")
    {
        Description = "The folder that gets the groups; files of the same name are replaced",
    };

    public GroupCommand() : base("group", "Copies level files into numbered folders of twenty levels")
    {
        Add(_source);
        Add(_destination);
    }

    protected override int Run(ParseResult arguments)
    {
        int copied = LevelParser.ParseAndSaveFiles(arguments.GetRequiredValue(_source), arguments.GetRequiredValue(_destination));
        Console.WriteLine($"{copied} files copied");
        return 0;
    }
}
