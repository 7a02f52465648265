using System.CommandLine;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Cloud;

internal sealed class SetupCommand() : CloudCommand("setup", "Creates the missing tables and buckets, and writes the missing prizes, constants and running events")
{
    protected override string Run(AwsOperator aws, ParseResult arguments)
    {
        int tables = Schema.All.Count(aws.Create);
        int buckets = Enum.GetValues<Bucket>().Count(aws.Create);
        var now = DateTime.UtcNow;
        int rows = OperatorRows.FillStanding(aws.Tables, Calendar) + OperatorRows.Schedule(aws.Tables, Calendar, now, now);
        return $"created {tables} tables and {buckets} buckets, wrote {rows} rows";
    }
}
