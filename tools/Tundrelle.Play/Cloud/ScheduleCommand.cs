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
        OperatorDigest.Write(aws.Tables, aws.Objects, now);
        int leastPlayers = Calendar.Series.SelectMany(static series => series.Turns).Min(static turn => turn.Int("UserLimit", int.MaxValue));
        return string.Create(CultureInfo.InvariantCulture,
            $"wrote {runs} runs for up to {leastPlayers:N0} players each; the calendar reaches to {ServerTime.Write(until)} UTC. Devices learn of all changes at their next start");
    }
}
