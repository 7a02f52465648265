using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Keeps the device's progress and the server's in step. Levels merge upwards. The server's coins are taken when the account has
/// changed or its last unlocked level is higher; otherwise the device's are uploaded. One sync or profile write runs at a time,
/// and all that are asked for meanwhile become one.
/// </summary>
internal sealed class ProgressSync(CloudLink link, DataBaseManager manager)
{
    /// <summary>Level rows in one piece of work, so that it ends well within the time limit.</summary>
    private const int NewRowsAtOnce = 200, RaisedRowsAtOnce = 20;

    private List<Action<RequestStatus>> _callbacks = [];
    private bool _isBusy, _wantsSync, _wantsWrite;

    /// <summary>The server's progress was merged and no write has been missed since. Otherwise the next profile write is a whole sync.</summary>
    private bool _isInStep;

    private static UserProfile Profile => UserProfile.instance!;

    private static Preferences Preferences => World.Current.Preferences;

    /// <summary>The preference that stays set until the coins of a new account have been taken.</summary>
    private string AccountChangedKey => link.KeyForBackEnd("AccountChanged");

    /// <summary>The preference with the server's last unlocked level at the last merge.</summary>
    private string MergedLevelKey => link.KeyForBackEnd("MergedLevel");

    /// <summary>Counts merged levels of episodes that the device lacks; otherwise the server would stay ahead and refund every coin spent.</summary>
    private int DeviceLevel => Math.Max(LevelMerge.HighestLevel, Preferences.GetInt(MergedLevelKey) is var merged && merged > UserProfile.TotalLevels ? merged : 0);

    public void Sync(Action<RequestStatus>? callback)
    {
        _wantsSync = true;
        WriteProfile(callback);
    }

    public void SyncIfServerHasMoreLevels()
    {
        if (Preferences.GetInt(MergedLevelKey) > LevelMerge.HighestLevel)
            Sync(null);
    }

    public void WriteProfile(Action<RequestStatus>? callback)
    {
        _wantsWrite = true;
        if (callback is not null)
            _callbacks.Add(callback);
        StartNext();
    }

    public void WriteLevels(IEnumerable<LevelData> levels)
    {
        foreach (var some in Copies(levels).Chunk(RaisedRowsAtOnce))
            Upload<int>(call => some.Count(level => LevelRow.Raise(call, level).WasAccepted));
    }

    public void ChangeAccount(string playerId)
    {
        link.ChangeAccount(playerId);
        Preferences.SetInt(AccountChangedKey, 1);
        Preferences.Delete(MergedLevelKey);
        _isInStep = false;
    }

    /// <summary>Whether a sync would change the device's coins.</summary>
    public bool HasNews(Row? profile) => profile is not null && (IsAhead(profile) || CoinGrant.IsDue(profile));

    /// <summary>The profile goes on changing its records while another thread writes these.</summary>
    private static IEnumerable<LevelData> Copies(IEnumerable<LevelData> levels) => levels.Select(static level => level with { });

    private bool IsAhead(Row profile) => Preferences.Has(AccountChangedKey) || profile.Int(ProfileRow.LastUnlockedLevel) > DeviceLevel;

    private void StartNext()
    {
        if (_isBusy || !_wantsWrite || UserProfile.levelDetails is null)
            return;
        var callbacks = _callbacks;
        bool isSync = _wantsSync || !_isInStep;
        (_callbacks, _isBusy, _wantsSync, _wantsWrite) = ([], true, false, false);
        if (isSync)
        {
            RunSync(Finish);
            return;
        }
        UploadProfile(outcome =>
        {
            if (outcome == Outcome.Refused)
                RunSync(Finish);
            else
                Finish(outcome);
        });

        void Finish(Outcome outcome)
        {
            _isBusy = false;
            StartNext();
            foreach (var callback in callbacks)
                callback(outcome == Outcome.Done ? RequestStatus.Success : RequestStatus.Exception);
        }
    }

    private void RunSync(Action<Outcome> finish)
    {
        int claim = CoinGrant.NextClaim;
        link.Ask<(Row? Profile, IReadOnlyList<Row> Levels)>(call => Read(call, claim), server =>
        {
            _isInStep = server.IsDone;
            if (!server.IsDone)
            {
                finish(Outcome.Failed);
                manager.AnnounceSyncEnd(isMerged: false);
                return;
            }
            bool hasProgressChanged = Merge(server.Value.Profile, server.Value.Levels);
            // Queued before any listener runs, so that a fault in one cannot leave the sync unfinished.
            UploadProfile(outcome =>
            {
                finish(outcome);
                manager.AnnounceSyncEnd(isMerged: true);
            });
            manager.AnnounceMerge(server.Value.Profile, hasProgressChanged);
        });
    }

    private static (Row?, IReadOnlyList<Row>) Read(CloudCall call, int claim)
    {
        var profile = CoinGrant.TryClaim(call, call.Tables.Get(Schema.Profiles, call.ProfileKey).Value, claim);
        return (profile, call.Tables.Query(Schema.Levels, new(call.PlayerId)).Value);
    }

    /// <summary>Takes coins and levels in one step, so that they are saved together, and uploads the levels that the server needs.</summary>
    /// <returns>Whether the account or the last unlocked level has changed.</returns>
    private bool Merge(Row? profile, IReadOnlyList<Row> levels)
    {
        bool hasAccountChanged = Preferences.Has(AccountChangedKey);
        int unlockedBefore = UserProfile.lastUnlokedLevel;
        int serverLevel = profile?.Int(ProfileRow.LastUnlockedLevel) ?? 0;
        if (profile is not null)
        {
            if (IsAhead(profile))
                ProfileRow.Take(Profile, profile);
            CoinGrant.Pay(profile);
        }
        Preferences.Delete(AccountChangedKey);
        Preferences.SetInt(MergedLevelKey, serverLevel);
        var merge = LevelMerge.CompareServerLevels(Profile, levels, serverLevel);
        LevelMerge.FillListOnStartUp(Profile);

        foreach (var some in Copies(merge.Missing).Chunk(NewRowsAtOnce))
            Upload(call => call.Tables.PutMany(Schema.Levels, [.. some.Select(level => LevelRow.Of(level, call.PlayerId))]));
        WriteLevels(merge.Better);
        return hasAccountChanged || UserProfile.lastUnlokedLevel > unlockedBefore;
    }

    /// <summary>Refused when another device has got further: its level and coins must not be overwritten.</summary>
    private void UploadProfile(Action<Outcome> then)
    {
        int level = DeviceLevel;
        var attributes = manager.ProfileAttributes.Aggregate(ProfileRow.Of(Profile, level), static (row, more) => row.With(more()));
        Upload(call => call.Tables.Update(Schema.Profiles, call.ProfileKey, new() { Set = attributes }, LevelResult.NotAbove(ProfileRow.LastUnlockedLevel, level)), then);
    }

    private void Upload<T>(Func<CloudCall, Answer<T>> work, Action<Outcome>? then = null) => link.Ask(work, answer =>
    {
        _isInStep &= answer.IsDone;
        then?.Invoke(answer.Outcome);
    });
}
