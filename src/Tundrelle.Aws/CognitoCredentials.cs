using Amazon.Runtime;

namespace Tundrelle.Aws;

/// <summary>The temporary keys of a guest; the SDK renews them before they expire.</summary>
internal sealed class CognitoCredentials(CognitoIdentity identity) : RefreshingAWSCredentials
{
    protected override CredentialsRefreshState GenerateNewCredentials() => GenerateNewCredentialsAsync().GetAwaiter().GetResult();

    protected override async Task<CredentialsRefreshState> GenerateNewCredentialsAsync()
    {
        var keys = await identity.GetCredentials().ConfigureAwait(false);
        return new(
            new((string)keys["AccessKeyId"]!, (string)keys["SecretKey"]!, (string)keys["SessionToken"]!),
            DateTime.UnixEpoch.AddSeconds((double)keys["Expiration"]!));
    }
}
