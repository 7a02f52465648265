using System.CommandLine;
using Tundrelle.Aws;
using Tundrelle.Game;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Play.Cloud;

/// <summary>An operator's command on the AWS back end. It signs with the operator's own credentials, from the SDK's usual sources.</summary>
internal abstract class CloudCommand : Verb
{
    private readonly Option<FileInfo> _settings = new("--settings")
    {
        Description = "The game's settings file, for region, address and buckets",
        Required = true,
    };

    protected CloudCommand(string name, string description) : base(name, description) => Add(_settings);

    protected static OperatorCalendar Calendar => OperatorCalendar.Of(ShippedContent.All) ?? throw new UsageException("The content has no calendar.");

    public static Command Group() => new("cloud", "Prepares and feeds the AWS back end (docs/cloud.md)")
    {
        new GuestsCommand(), new SetupCommand(), new ScheduleCommand(),
    };

    /// <returns>What was done, for the operator.</returns>
    protected abstract string Run(CloudSettings settings, AwsOperator aws, ParseResult arguments);

    protected override int Run(ParseResult arguments)
    {
        // A setting that fell back to its default would send the rows somewhere other than the operator meant.
        string text = File.ReadAllText(arguments.GetRequiredValue(_settings).FullName);
        var file = new KeyManager(text, static warning => throw new UsageException(warning + " Nothing was written."));
        var settings = new CloudSettings(file);
        try
        {
            arguments.InvocationConfiguration.Output.WriteLine(Run(settings, new AwsOperator(settings), arguments));
            return 0;
        }
        catch (CloudException error)
        {
            arguments.InvocationConfiguration.Error.WriteLine($"{Name} stopped: {error.Message}. Check credentials, rights and settings, then run it again.");
            return 1;
        }
    }
}
