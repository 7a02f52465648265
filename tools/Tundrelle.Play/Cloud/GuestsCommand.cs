using System.CommandLine;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud;

namespace Tundrelle.Play.Cloud;

internal sealed class GuestsCommand() : CloudCommand("guests", "Prints the CloudFormation template of the identity pool and of what its guests may do")
{
    protected override string Run(CloudSettings settings, AwsOperator aws, ParseResult arguments) => GuestTemplate.Write(settings);
}
