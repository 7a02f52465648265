using System.CommandLine;
using System.Globalization;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;

namespace Tundrelle.Play.Cloud;

internal sealed class ScheduleCommand : CloudCommand
{
    private const int MostDays = 3660;

    private readonly Option<int> _days = Number("--days", "How many days ahead", 30);

    public ScheduleCommand() : base("schedule", "Writes the missing runs of the calendar for the coming days") => Add(_days);

    protected override string Run(CloudSettings settings, AwsOperator aws, ParseResult arguments)
    {
        var now = DateTime.UtcNow;
        var until = arguments.GetValue(_days) is <= MostDays and var days ? now.AddDays(days) : throw new UsageException($"--days must be at most {MostDays}.");
        int runs = OperatorRows.Schedule(aws.Tables, Calendar, now, until);
        var digest = OperatorDigest.Write(aws.Tables, aws.Objects, now);
        return string.Create(CultureInfo.InvariantCulture,
            $"wrote {runs} runs up to {ServerTime.Write(until)} UTC. Every coming run admits at least {digest.LeastPlayers:N0} players. "
            + $"Devices learn of all changes at their next start; the digest holds until {ServerTime.Write(digest.Until)} UTC");
    }
}
