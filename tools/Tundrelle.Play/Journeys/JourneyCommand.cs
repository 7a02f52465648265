using System.CommandLine;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Play.Journeys;

/// <summary>Plays the whole game from its first launch and prints a line for each window that opens.</summary>
internal sealed class JourneyCommand : Verb
{
    private readonly Option<int> _levels = Number("--levels", "The last level to win", 25);
    private readonly Option<int> _days = Number("--days", "Over how many days the levels are spread", 3);
    private readonly Option<int> _seed = Seed();
    private readonly Option<string?> _data = new("--data") { Description = "A folder that keeps the player's files; the game can open it afterwards" };
    private readonly Option<bool> _buys = new("--buys") { Description = "Buys in the shop and takes offers" };

    public JourneyCommand() : base("journey", "Plays the game from its first launch, by the pointer alone")
    {
        Add(_levels);
        Add(_days);
        Add(_seed);
        Add(_data);
        Add(_buys);
    }

    protected override int Run(ParseResult arguments)
    {
        using var folder = arguments.GetValue(_data) is { } path ? new DiskStore(path) : null;
        var journey = new Journey((IStore?)folder ?? new MemoryStore(), (ulong)arguments.GetValue(_seed), arguments.GetValue(_buys));
        journey.Opened += visit => arguments.InvocationConfiguration.Output.WriteLine(visit);
        if (journey.Play(arguments.GetValue(_levels), arguments.GetValue(_days)) is not { } problem)
            return 0;
        arguments.InvocationConfiguration.Error.WriteLine(problem);
        return 1;
    }
}
