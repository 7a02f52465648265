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
    private readonly Option<bool> _demo = new("--demo") { Description = "Plays with the stand-ins for adverts, friends and the seasonal theme" };
    private readonly Option<int> _kills = new("--kills") { Description = "Ends the program without warning up to so many times a day" };
    private readonly Option<int> _loses = new("--loses") { Description = "So many of a hundred answers of the cloud never arrive" };

    public JourneyCommand() : base("journey", "Plays the game from its first launch, by the pointer alone")
    {
        Add(_levels);
        Add(_days);
        Add(_seed);
        Add(_data);
        Add(_buys);
        Add(_demo);
        Add(_kills);
        Add(_loses);
    }

    protected override int Run(ParseResult arguments)
    {
        using var folder = arguments.GetValue(_data) is { } path ? new DiskStore(path) : null;
        var journey = new Journey((IStore?)folder ?? new MemoryStore(), new JourneyPlan((ulong)arguments.GetValue(_seed))
        {
            Buys = arguments.GetValue(_buys),
            IsDemo = arguments.GetValue(_demo),
            Kills = arguments.GetValue(_kills),
            LostPercent = arguments.GetValue(_loses),
        });
        journey.Opened += visit => arguments.InvocationConfiguration.Output.WriteLine(visit);
        string? problem = journey.Play(arguments.GetValue(_levels), arguments.GetValue(_days));
        foreach (var watch in journey.Watches)
            arguments.InvocationConfiguration.Output.WriteLine(watch.Summary);
        if (problem is null)
            return 0;
        arguments.InvocationConfiguration.Error.WriteLine(problem);
        return 1;
    }
}
