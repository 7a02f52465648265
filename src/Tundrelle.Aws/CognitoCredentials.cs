using Amazon.Runtime;

namespace Tundrelle.Aws;

/// <summary>
/// The temporary keys of a guest; the SDK renews them before they expire. It compares their expiry with the device's clock, which may
/// be hours ahead, so the expiry is reckoned from the time the service says is left.
/// </summary>
internal sealed class CognitoCredentials(CognitoIdentity identity) : RefreshingAWSCredentials
{
    protected override CredentialsRefreshState GenerateNewCredentials() => GenerateNewCredentialsAsync().GetAwaiter().GetResult();

    protected override async Task<CredentialsRefreshState> GenerateNewCredentialsAsync()
    {
        var (keys, now) = await identity.GetCredentials().ConfigureAwait(false);
        var left = DateTimeOffset.UnixEpoch.AddSeconds((double)keys["Expiration"]!) - now;
        return new(
            new((string)keys["AccessKeyId"]!, (string)keys["SecretKey"]!, (string)keys["SessionToken"]!),
            DateTime.UtcNow + left);
    }
}
