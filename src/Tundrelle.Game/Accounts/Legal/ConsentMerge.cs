using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Takes over what the player has decided on another device: the choice of adverts, and an erasure.</summary>
internal sealed class ConsentMerge
{
    /// <summary>An erasure came with the profile row, and the player has not been told yet.</summary>
    public bool isDeleteRequest { get; private set; }

    /// <summary>Of the device's and the row's values the later ones count.</summary>
    public void CheckForServerData(Row profile)
    {
        var consent = GDPRController.UserGDPR_Data;
        string chosenAt = profile.Text(nameof(consent.ads_personalized_timeStamp));
        if (IsLater(chosenAt, ErasureRequest.UnixTimeStampToDateTime(consent.ads_personalized_timeStamp)))
        {
            consent.ads_personalized_status = profile.Int(nameof(consent.ads_personalized_status)) == 1;
            consent.ads_personalized_modified = profile.Int(nameof(consent.ads_personalized_modified)) == 1;
            consent.ads_personalized_timeStamp = chosenAt;
            GDPRController.instance.StorePersonalizedAds();
        }

        string deadline = profile.Text(ErasureRequest.DeadlineKey);
        if (profile.Int(ErasureRequest.StatusKey) != 1 || !IsLater(deadline, ErasureRequest.Deadline))
            return;
        isDeleteRequest = ErasureRequest.Deadline is null;
        ErasureRequest.Deadline = ErasureRequest.UnixTimeStampToDateTime(deadline);
    }

    public void onGDPRDeleteFlowEvent()
    {
        if (isDeleteRequest && ErasureRequest.Deadline is not null)
            StackManager.instance.SpawnUIScreen("GDPR_DeleteData");
        isDeleteRequest = false;
    }

    private static bool IsLater(string stamp, DateTime? known) => ErasureRequest.UnixTimeStampToDateTime(stamp) > (known ?? DateTime.MinValue);
}
