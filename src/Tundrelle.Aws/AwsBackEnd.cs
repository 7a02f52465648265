using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>DynamoDB and S3 as the game's back end.</summary>
public static class AwsBackEnd
{
    /// <summary>For a player, with the temporary credentials of the identity pool. No client is made before the first request.</summary>
    public static BackEnd Open(CloudSettings settings)
    {
        var requests = new Requests();
        var identity = new CognitoIdentity(settings, requests);
        var clients = new AwsClients(settings, () => new CognitoCredentials(identity));
        return new(settings.IdentityPoolId, new AwsTables(clients, requests), new AwsObjects(clients, requests), identity, IsRemote: true);
    }
}
