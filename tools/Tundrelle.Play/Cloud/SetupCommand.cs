using System.CommandLine;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Cloud;

internal sealed class SetupCommand() : CloudCommand(
    "setup", "Creates the missing tables and buckets, writes the missing prizes, constants and running events, and logs in as a guest")
{
    protected override string Run(CloudSettings settings, AwsOperator aws, ParseResult arguments)
    {
        int tables = Schema.All.Count(aws.Create);
        int buckets = Enum.GetValues<Bucket>().Count(aws.Create);
        var now = DateTime.UtcNow;
        int rows = OperatorRows.FillStanding(aws.Tables, Calendar) + OperatorRows.Schedule(aws.Tables, Calendar, now, now);
        OperatorDigest.Write(aws.Tables, aws.Objects, now);
        return $"created {tables} tables and {buckets} buckets, wrote {rows} rows; {LogIn(settings)}";
    }

    /// <summary>Does what a new player's game does first. There a failure would only look like a missing network.</summary>
    internal static string LogIn(CloudSettings settings)
    {
        if (!settings.UsesAws)
            throw new CloudException("tables and buckets are ready, but the settings have no IdentityPoolId, so the game would stay on the device");
        var game = AwsBackEnd.Open(settings);
        if (game.Identity.GetId("") is { IsDone: false, Reason: var reason })
            throw new CloudException($"tables and buckets are ready, but the identity pool admits no guest: {reason}");
        if (game.Tables.Scan(Schema.Constants) is { IsDone: false, Reason: var refusal })
            throw new CloudException($"tables and buckets are ready, but a guest cannot read the tables: {refusal}");
        return "a guest can log in";
    }
}
