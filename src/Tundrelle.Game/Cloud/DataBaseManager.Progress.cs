using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>Seconds for which a profile write that nobody waits for collects further changes.</summary>
    private const float WriteDelay = 1;

    /// <summary>Seconds after which an account's progress is asked for again if it has not come.</summary>
    private const float FetchDelay = 5;

    /// <summary>The coins were compared with the server's (true), or the attempt failed (false).</summary>
    [Dormant("ProgressSync compares the coins")]
    public event Action<bool>? OnUserGoldDetailFetched;

    /// <summary>The server's profile row was merged. Features read their own attributes from it.</summary>
    public event Action<Row>? ProfileMerged;

    /// <summary>A sync raised the last unlocked level or brought another account's progress: the map is out of date.</summary>
    public event Action? ProgressChanged;

    /// <summary>A sync has ended with the server's progress merged. The timed events and the offers start from here.</summary>
    public event Action? SyncCompleted;

    /// <summary>A sync has completed since the game started.</summary>
    public bool isSyncBefore { get; private set; }

    /// <summary>The attributes that features add to every profile write.</summary>
    public List<Func<Row>> ProfileAttributes { get; } = [];

    private ProgressSync Progress => field ??= new(Link, this);

    /// <summary>Syncs profile and levels in both directions.</summary>
    /// <param name="uniqueId">Empty or the player's own id; any other one makes that account the player's, and the device's levels join it.</param>
    public void GetUserProfileData(string uniqueId)
    {
        if (IsOn && uniqueId.Length > 0 && uniqueId != Link.PlayerId)
            BecomePlayer(uniqueId, isAnotherUser: false);
        var closeOverlay = SyncOverlay.IsShown ? CountRequest() : null;
        if (IsOn)
            Progress.Sync(_ => closeOverlay?.Invoke());
        else
            Link.Post(() => AnnounceGold(false, closeOverlay));
    }

    /// <summary>Compares the coins with the server's and raises <see cref="OnUserGoldDetailFetched"/>. Coins not yet uploaded stay.</summary>
    [Dormant("ProgressSync compares the coins")]
    public void GetUserGold()
    {
        var closeOverlay = SyncOverlay.IsShown ? CountRequest() : null;
        Ask(static call => call.Tables.Get(Schema.Profiles, call.ProfileKey), row =>
        {
            if (row.IsDone && Progress.HasNews(row.Value))
                Progress.Sync(_ => closeOverlay?.Invoke());
            else
                AnnounceGold(row.IsDone, closeOverlay);
        });
    }

    /// <summary>Writes the device's part of the profile row. Writes that follow each other closely become one.</summary>
    /// <param name="shouldUpdateRequest">The sync overlay stays until the write has ended, and closes then.</param>
    public void UpdateUserProfileData(bool shouldUpdateRequest = false, Action<RequestStatus>? callback = null)
    {
        if (!shouldUpdateRequest && callback is null)
        {
            if (IsOn && !_profile!.HasCall(nameof(WriteProfile)))
                _profile.Later(WriteDelay, WriteProfile);
            return;
        }
        var closeOverlay = shouldUpdateRequest ? CountRequest() : null;
        if (IsOn)
        {
            _profile!.CancelCalls(nameof(WriteProfile));
            Progress.WriteProfile(Finish);
        }
        else
        {
            Link.Post(() => Finish(RequestStatus.Exception));
        }

        void Finish(RequestStatus status)
        {
            closeOverlay?.Invoke();
            callback?.Invoke(status);
        }
    }

    /// <summary>Writes the record of a regular level. A better result on the server stays.</summary>
    public void UpdateUserLevelData(LevelData updatedLevelData)
    {
        if (_profile is not null && !GameMode.withCreator)
            Progress.WriteLevel(updatedLevelData, IsOn);
    }

    /// <summary>Tells the cloud of a level that a win has just unlocked.</summary>
    public void ReportUnlockedLevel(int levelNo)
    {
        if (!IsOn || _profile!.GetLevelData(levelNo, "") is not { LevelScore: 0 } record || levelNo <= UserProfile.lastUnlokedLevel)
            return;
        UpdateUserLevelData(record);
        UpdateUserProfileData();
        if (Preferences.GetString(OfflineLevelCondition) is { Length: > 0 } condition)
            UpdateLevelLoadConditionsTable(condition, shouldUpdateAffectedUsers: true);
    }

    internal void AnnounceMerge(Row? profile, bool hasProgressChanged)
    {
        if (profile is not null)
            ProfileMerged?.Invoke(profile);
        if (hasProgressChanged)
            ProgressChanged?.Invoke();
    }

    internal void AnnounceSyncEnd(bool isMerged)
    {
        SyncOverlay.HideIcon();
        OnUserGoldDetailFetched?.Invoke(isMerged);
        if (!isMerged)
        {
            // Until the progress comes, whoever has logged in sees the first level and a new player's coins.
            if (Progress.AwaitsAccount && !_profile!.HasCall(nameof(FetchProgress)))
                _profile.Later(FetchDelay, FetchProgress);
            return;
        }
        isSyncBefore = true;
        SyncCompleted?.Invoke();
    }

    private void AnnounceGold(bool isReceived, Action? closeOverlay)
    {
        closeOverlay?.Invoke();
        OnUserGoldDetailFetched?.Invoke(isReceived);
    }

    private void WriteProfile() => Progress.WriteProfile(null);

    private void FetchProgress()
    {
        if (Progress.AwaitsAccount)
            Progress.Sync(null);
    }
}
