using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>Copies the consent record into the player's profile row. Nothing retries a failure.</summary>
    public void SetGDPRPersonalize(GDPR_Data consent) => ChangeProfileRow(new()
    {
        ["ConsentReceived"] = consent.ConsentReceived ? 1 : 0,
        ["ConsentTimeStamp"] = consent.ConsentTimeStamp,
        ["GDPR_user"] = consent.GDPR_user ? 1 : 0,
        ["PrivacyPolicyVersion"] = consent.PrivacyPolicyVersion,
        ["ads_personalized_status"] = consent.ads_personalized_status ? 1 : 0,
        ["ads_personalized_modified"] = consent.ads_personalized_modified ? 1 : 0,
        ["ads_personalized_timeStamp"] = consent.ads_personalized_timeStamp,
    });

    /// <summary>Writes the avatar and the stored name into the player's profile row. Nothing retries a failure.</summary>
    public void SetPlayersAvatarId(int avatarId)
        => ChangeProfileRow(new() { ["AvatarId"] = avatarId, ["UserName"] = Preferences.GetString(StoredKeys.GameUserName) });

    /// <summary>Only a row that exists is changed: the first sync must still find none.</summary>
    private void ChangeProfileRow(Row attributes)
        => Ask(call => call.Tables.Update(Schema.Profiles, call.ProfileKey, new Change { Set = attributes }, new Condition.Exists(ProfileRow.LastUnlockedLevel)));
}
