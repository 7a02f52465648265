using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>DynamoDB and S3 as the game's back end.</summary>
public static class AwsBackEnd
{
    /// <summary>For a player, with the temporary credentials of the identity pool. No client is made before the first request.</summary>
    /// <param name="timeLimit">For each request, in place of <see cref="BackEnd.TimeLimit"/>'s usual value.</param>
    public static BackEnd Open(CloudSettings settings, TimeSpan? timeLimit = null)
    {
        var requests = new Requests(timeLimit ?? BackEnd.UsualTimeLimit);
        var identity = new CognitoIdentity(settings, requests);
        var clients = new AwsClients(settings, () => new CognitoCredentials(identity));
        return new(settings.IdentityPoolId, new AwsTables(clients, requests), new AwsObjects(clients, requests), identity, IsRemote: true) { TimeLimit = requests.TimeLimit };
    }
}
