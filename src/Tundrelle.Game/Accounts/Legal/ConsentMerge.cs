using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Takes over what the player has decided on another device: ad personalisation, and an erasure.</summary>
internal sealed class ConsentMerge
{
    /// <summary>An erasure came with the profile row, and the player has not been told yet.</summary>
    private bool _isNewErasure;

    /// <summary>Merges the player's consents with those of the profile row: the later value of each counts.</summary>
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
        string player = UserProfile.uniqueId;
        if (profile.Int(ErasureRequest.StatusKey) == 1 && IsLater(deadline, ErasureRequest.Deadline))
        {
            ErasureRequest.GetTime(now =>
            {
                if (player == UserProfile.uniqueId && IsLater(deadline, ErasureRequest.Deadline))
                    Adopt(ErasureRequest.UnixTimeStampToDateTime(deadline)!.Value, now);
            });
        }
    }

    /// <summary>Opens the notice that lets the player cancel.</summary>
    public void onGDPRDeleteFlowEvent()
    {
        if (IsDue())
            StackManager.instance.SpawnUIScreen(nameof(ErasureNotice));
        _isNewErasure = false;
    }

    /// <summary>Opens it on the map, after the level if one is being played.</summary>
    public void QueueNotice()
    {
        if (IsDue())
            EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Call(nameof(ErasureNotice), PopupPriority.RuntimeCondition, onGDPRDeleteFlowEvent).OnlyIf(IsDue));
    }

    private void Adopt(DateTime deadline, DateTime now)
    {
        _isNewErasure |= ErasureRequest.Deadline is null;
        ErasureRequest.Adopt(deadline, now);
        QueueNotice();
    }

    private bool IsDue() => _isNewErasure && ErasureRequest.Deadline is not null;

    private static bool IsLater(string stamp, DateTime? known) => ErasureRequest.UnixTimeStampToDateTime(stamp) > (known ?? DateTime.MinValue);
}
