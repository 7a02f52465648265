using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Keeps the device's progress and the server's in step. Levels merge upwards. The server's coins are taken when the account has
/// changed, the device has lost its own or the server's last unlocked level is higher; otherwise the device's are uploaded. One sync or
/// profile write runs at a time, and all that are asked for meanwhile become one.
/// </summary>
internal sealed class ProgressSync(CloudLink link, DataBaseManager manager)
{
    /// <summary>Level rows in a sync's first request: 60 KB. After a fast page the next is twice as long, after a slow one half as long.</summary>
    private const int RowsInFirstPage = 50, MostRowsInPage = 400, LeastRowsInPage = 10;

    /// <summary>Seconds that make a page fast or slow; it may take ten.</summary>
    private const double FastPage = 1, SlowPage = 3;

    /// <summary>How many times a page is asked for once others have come: on a slow line a late one would cost them all.</summary>
    private const int PageTries = 3;

    /// <summary>Level rows in one slice of a sync, so that it fits into a frame and its requests end well within the time limit.</summary>
    private const int RowsAtOnce = 100, RaisedRowsAtOnce = 20;

    private readonly LevelChanges _changes = new(link);
    private List<Action<RequestStatus>> _callbacks = [];
    private bool _wantsSync, _wantsWrite;

    /// <summary>The server's progress was merged and no write has been missed since. Otherwise the next profile write is a whole sync.</summary>
    private bool _isInStep;

    /// <summary>A sync or a profile write is running.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>The coins of a new account, or those in place of lost ones, have not come yet.</summary>
    public bool AwaitsAccount => Preferences.Has(AccountChangedKey);

    private static UserProfile Profile => UserProfile.instance!;

    private static Preferences Preferences => World.Current.Preferences;

    /// <summary>The preference that stays set until the server's coins have been taken: for a new account, or in place of lost ones.</summary>
    private string AccountChangedKey => link.KeyForBackEnd("AccountChanged");

    /// <summary>The preference with the server's last unlocked level at the last merge.</summary>
    private string MergedLevelKey => link.KeyForBackEnd("MergedLevel");

    /// <summary>Counts merged levels of episodes that the device lacks; otherwise the server would stay ahead and refund every coin spent.</summary>
    private int DeviceLevel
        => Math.Max(LevelMerge.HighestLevel, Preferences.GetInt(MergedLevelKey) is var merged && merged > UserProfile.TotalLevels ? merged : 0);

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

    /// <summary>A level that is not written now goes out with the next sync.</summary>
    public void WriteLevel(LevelData level, bool isOn)
    {
        _changes.MarkUnsent(level.LevelNo);
        if (isOn)
            RaiseLevels([level with { }]);
    }

    /// <summary>The next sync takes the server's coins, whoever has got further.</summary>
    public void TakeCoins() => Preferences.SetInt(AccountChangedKey, 1);

    public void ChangeAccount(string playerId)
    {
        link.ChangeAccount(playerId);
        TakeCoins();
        Preferences.Delete(MergedLevelKey);
        _changes.Forget();
        _isInStep = false;
    }

    /// <summary>Whether a sync would change the device's coins.</summary>
    public bool HasNews(Row? profile) => profile is not null && (IsAhead(profile) || CoinGrant.IsDue(profile));

    /// <summary>The profile goes on changing its records while another thread writes these.</summary>
    private static LevelData[] CopiesOf(int[] levels)
        => [.. levels.Select(static levelNo => Profile.GetLevelData(levelNo, "")).OfType<LevelData>().Select(static level => level with { })];

    private static int LevelOf(Row? profile) => profile?.Int(ProfileRow.LastUnlockedLevel) ?? 0;

    /// <summary>Another device has carried out the erasure that is pending here. An upload would bring back what was erased.</summary>
    private static bool IsErased(Row? profile) => profile is null && Preferences.GetInt(StoredKeys.DeleteRequestStatus) == 1;

    private bool IsAhead(Row profile) => Preferences.Has(AccountChangedKey) || LevelOf(profile) > DeviceLevel;

    private void StartNext()
    {
        if (IsBusy || !_wantsWrite || UserProfile.levelDetails is null)
            return;
        var callbacks = _callbacks;
        bool isSync = _wantsSync || !_isInStep;
        (_callbacks, IsBusy, _wantsSync, _wantsWrite) = ([], true, false, false);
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
            // The levels count too: after a success the device may forget them for another account.
            var status = outcome == Outcome.Done && _isInStep ? RequestStatus.Success : RequestStatus.Exception;
            IsBusy = false;
            StartNext();
            foreach (var callback in callbacks)
                callback(status);
        }
    }

    private void RunSync(Action<Outcome> finish)
    {
        CoinGrant.ReadProfile(link, answer =>
        {
            if (!answer.IsDone || IsErased(answer.Value))
            {
                Start(null, null);
            }
            else if (answer.Value is { } profile && !IsAhead(profile) && !_changes.AreIn(profile))
            {
                Start(profile, LevelMerge.WithoutRows(Profile, _changes.Unsent));
            }
            else
            {
                _changes.BeginRead(answer.Value);
                ReadLevels([], rows => Start(answer.Value, rows is null ? null : LevelMerge.CompareServerLevels(Profile, rows, LevelOf(answer.Value))));
            }
        });

        void Start(Row? profile, LevelMerge? merge)
        {
            _isInStep = merge is not null;
            if (merge is null)
                End(Outcome.Failed, isMerged: false);
            else
                Merge(profile, merge, End);
        }

        void End(Outcome outcome, bool isMerged)
        {
            _changes.EndRead(isMerged && _isInStep);
            finish(outcome);
            manager.AnnounceSyncEnd(isMerged);
        }
    }

    /// <summary>Reads the player's level rows, each page as a piece of work with a time limit of its own.</summary>
    /// <param name="then">Told null when a page did not come.</param>
    private void ReadLevels(List<Row> rows, Action<IReadOnlyList<Row>?> then, int length = RowsInFirstPage, int tries = 1)
    {
        var last = rows.LastOrDefault()?[Schema.Levels.Range!.Name];
        string player = link.PlayerId;
        double begin = World.Current.RealTime;
        link.Ask(call => call.Tables.Query(Schema.Levels, new(call.PlayerId, After: last, Most: length)), page =>
        {
            if (page.IsDone)
                rows.AddRange(page.Value);
            if (page.IsDone && page.Value.Count == length)
                ReadLevels(rows, then, NextLength());
            else if (!page.IsDone && rows.Count > 0 && tries < PageTries && link.PlayerId == player)
                ReadLevels(rows, then, NextLength(), tries + 1);
            else
                then(page.IsDone ? rows : null);

            int NextLength() => (World.Current.RealTime - begin) switch
            {
                > SlowPage => Math.Max(length / 2, LeastRowsInPage),
                < FastPage when page.IsDone => Math.Min(length * 2, MostRowsInPage),
                _ => length,
            };
        });
    }

    /// <summary>Takes the server's levels and coins, uploads the levels that it needs, and then the profile.</summary>
    /// <param name="end">Told how the last write went, and whether the server's progress was merged.</param>
    private void Merge(Row? profile, LevelMerge merge, Action<Outcome, bool> end)
    {
        int serverLevel = LevelOf(profile);
        bool takesCoins = profile is not null && IsAhead(profile);
        var incoming = merge.Incoming.Chunk(RowsAtOnce).DefaultIfEmpty([]).ToList();
        RunSlices(link.PlayerId, abandon: () => end(Outcome.Failed, false), new(
        [
            .. incoming.SkipLast(1).Select(rows => (Action)(() => merge.Take(rows))),
            CompleteMerge,
            .. merge.Missing.Chunk(RowsAtOnce).Select(some => (Action)(() => PutLevels(CopiesOf(some)))),
            .. merge.Better.Chunk(RaisedRowsAtOnce).Select(some => (Action)(() => RaiseLevels(CopiesOf(some)))),
            () => UploadProfile(outcome => end(outcome, true), profile),
        ]));

        // The coins are saved together with the highest levels. A game that ends earlier is still behind, and takes them next time.
        void CompleteMerge()
        {
            bool hasAccountChanged = Preferences.Has(AccountChangedKey);
            if (takesCoins)
            {
                int balance = UserProfile.CurrencyBalance;
                ProfileRow.Take(Profile, profile!);
                BoughtCoins.Restore(profile!, balance);
            }
            if (profile is not null)
                CoinGrant.Pay(profile);
            Preferences.Delete(AccountChangedKey);
            Preferences.SetInt(MergedLevelKey, serverLevel);
            merge.Take(incoming[^1]);
            bool hasRisen = merge.Complete();
            manager.AnnounceMerge(profile, hasAccountChanged || hasRisen);
        }
    }

    /// <summary>Runs each slice once the requests of the one before are answered. A change of the account drops the rest.</summary>
    private void RunSlices(string playerId, Action abandon, Queue<Action> slices)
    {
        if (link.PlayerId != playerId)
        {
            abandon();
            return;
        }
        try
        {
            slices.Dequeue()();
        }
        finally
        {
            // Even after a listener's exception: an unfinished sync would hold up all later ones.
            if (slices.Count > 0)
                link.Post(() => RunSlices(playerId, abandon, slices));
        }
    }

    private void PutLevels(LevelData[] levels)
        => WriteLevels(levels, call => _ = call.Tables.PutMany(Schema.Levels, [.. levels.Select(level => LevelRow.Of(level, call.PlayerId))]).Value);

    /// <summary>A row that cannot be raised, because another client has spoilt it, is passed over.</summary>
    private void RaiseLevels(LevelData[] levels) => WriteLevels(levels, call => _ = levels.Count(level => LevelRow.Raise(call, level).WasAccepted));

    private void WriteLevels(LevelData[] levels, Action<CloudCall> write) => Upload(call =>
    {
        write(call);
        return LevelChanges.CountWrite(call);
    }, profile =>
    {
        if (profile.IsDone)
            _changes.OnSent(levels, profile.Value);
    });

    /// <summary>Refused when another device has got further: its level and coins must not be overwritten.</summary>
    /// <param name="stored">The row as it was just read; one that says the same already is not written again.</param>
    private void UploadProfile(Action<Outcome> then, Row? stored = null)
    {
        int level = DeviceLevel;
        var attributes = manager.ProfileAttributes.Aggregate(ProfileRow.Of(Profile, level), static (row, more) => row.With(more()));
        if (stored is not null && !ProfileRow.HasNews(attributes, stored))
        {
            then(Outcome.Done);
            return;
        }
        Upload(
            call => call.Tables.Update(Schema.Profiles, call.ProfileKey, new() { Set = attributes }, LevelResult.NotAbove(ProfileRow.LastUnlockedLevel, level)),
            answer => then(answer.Outcome));
    }

    private void Upload(Func<CloudCall, Answer<Row>> work, Action<Answer<Row>> then) => link.Ask(work, answer =>
    {
        _isInStep &= answer.IsDone;
        then(answer);
    });
}
