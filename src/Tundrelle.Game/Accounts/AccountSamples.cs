using Tundrelle.Game.Accounts.Email;
using Tundrelle.Game.Accounts.Legal;
using Tundrelle.Game.Accounts.Records;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Accounts;

/// <summary>What the account and erasure windows need when they are shown alone.</summary>
internal static class AccountSamples
{
    private const string SampleAddress = "robin@example.org";

    public static void Fill(SceneObject template)
    {
        var deadline = ErasureRequest.DeadlineFrom(World.Current.UtcNow);
        template.Get<ErasureWindow>()?.ShowDeadline(deadline);
        template.Get<PelResendVerification>()?.emailId = SampleAddress;
        template.Get<OutboxSheet>()?.Show(SampleAddress, asksForPassword: false);
        if (template.Get<PelLogoutScreen>() is not null)
            (UserProfile.UserEmailId, UserProfile.lastUnlokedLevel) = (SampleAddress, 311);
    }
}
