using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud;

/// <summary>
/// The game's front door to the cloud. Every operation returns at once; a callback comes exactly once, in a later step. Until
/// <see cref="Begin"/> nothing is sent, so a board that is played without the game around it pays nothing for the cloud.
/// </summary>
public sealed partial class DataBaseManager
{
    private const float EpisodeCheckDelay = 1.5f;

    /// <summary>A first sync that is done sooner shows no sign.</summary>
    private const float SyncSignDelay = 1;

    private UserProfile? _profile;
    private OperatorDigest? _digest;

    /// <summary>With the name and the value of each row, whenever the constants table was read.</summary>
    public event Action<string, string>? ConstantReceived;

    public static DataBaseManager instance => World.Current.Shared<DataBaseManager>();

    /// <summary>Whether requests are sent: the game has begun with sync on, the player consents, and the back end is not known to be down.</summary>
    public bool IsOnline => IsOn && !Link.IsRefused && Link.IsReachable;

    private bool IsOn => _profile is not null && Constants.AWSSync && !GameMode.withCreator;

    private static CloudLink Link => CloudLink.Current;

    private static Preferences Preferences => World.Current.Preferences;

    /// <summary>Connects a new profile to the cloud. Call it before the profile's first frame.</summary>
    public void Begin(UserProfile profile, LevelTest levelTest)
    {
        _profile = profile;
        // Only a new player has neither coins nor levels. A folder that is still being synchronised may lack one of the files.
        if (profile.xdoc_userData.WasLost || profile.xdoc_userData.IsNew && !profile.xdoc_levelData.IsNew)
            Progress.TakeCoins();
        UserProfile.IsCloudReachable = static () => Link.IsReachable;
        FirebaseController.remoteConfig.Source = new StoredRemoteConfig(Link);
        UpdateManager.instance.Begin(profile, levelTest);
        UpdateManager.instance.EpisodeAdded += _ => Progress.SyncIfServerHasMoreLevels();
        // Not before: a sync that ends early would meet timed events that are still to be restored.
        UserProfile.Ready += StartSession;
        UserProfile.OnCurrencyAdded += () => UpdateUserProfileData();
        UserProfile.OnCurrencySpent += OnCurrencySpent;
        UserProfile.Granted += BoughtCoins.OnGranted;
        SessionManager.SessionBegan += _ =>
        {
            if (SessionManager.instance.IsResumed)
                StartSession();
        };
    }

    /// <summary>Fetches what the operator may have changed: the constants, level updates and, a little later, new episodes.</summary>
    public void CallOnSessionUpdate()
    {
        if (!IsOnline)
            return;
        Link.Ask(static call => call.Tables.Scan(Schema.Constants), rows =>
        {
            // Not before the answer, which may hold the announced episodes.
            _profile!.Later(EpisodeCheckDelay, CheckForUnlockedLevelAndEpsiodeSync);
            if (!rows.IsDone)
                return;
            ServerConstants.FillMWConstantsData(rows.Value);
            foreach (var row in rows.Value)
                ConstantReceived?.Invoke(row.Text("Name"), row.Text("Value"));
            _digest = OperatorDigest.Find(rows.Value, World.Current.UtcNow);
            UpdateManager.instance.CheckForLevelUpdates(_digest?.LevelVersion);
        });
    }

    /// <summary>Looks for episodes added after release, if the player is near the last level.</summary>
    public void CheckForUnlockedLevelAndEpsiodeSync()
    {
        if (IsOnline && UserProfile.TotalLevels - UserProfile.lastUnlokedLevel <= UpdateManager.LevelsAhead)
            UpdateManager.instance.CheckForAnnouncement(_digest?.RowsOf(Schema.EpisodeAnnouncements));
    }

    /// <inheritdoc cref="UpdateManager.Mend"/>
    public void MendLevel(int level)
    {
        if (IsOnline)
            UpdateManager.instance.Mend(level);
    }

    /// <summary>The announcement of new episodes was read since the game started.</summary>
    public bool CheckedForRuntimeEpisodeData => UpdateManager.instance.HasReadAnnouncement;

    private void StartSession()
    {
        CallOnSessionUpdate();
        MendLevel(UserProfile.lastUnlokedLevel);
        GetUserProfileData(UserProfile.uniqueId);
        _profile!.Later(SyncSignDelay, ShowSignOfFirstSync);
    }

    /// <summary>Tells a guest that progress may still arrive.</summary>
    private void ShowSignOfFirstSync()
    {
        if (Progress.IsBusy && !isSyncBefore && !SocialAccount.isUserLoggedIn)
            EnableSyncIcon();
    }

    private void OnCurrencySpent(bool enableLoading)
    {
        if (enableLoading)
            EnableCommonSync(ShouldCallDisableLoading: true, UserProfile.DefaultThresoldTime);
        UpdateUserProfileData(shouldUpdateRequest: enableLoading);
    }

    /// <summary>Sends a request, or answers it with a failure when nothing can be sent.</summary>
    internal void Ask<T>(Func<CloudCall, Answer<T>> work, Action<Answer<T>>? then = null)
    {
        if (IsOnline)
            Link.Ask(work, then);
        else if (then is not null)
            Link.Post(() => then(Answer<T>.Failed("sync is off, the consent is withdrawn or the back end cannot be reached")));
    }

    private void Write<T>(Func<CloudCall, Answer<T>> work, Action<RequestStatus>? callback)
        => Ask(work, callback is null ? null : answer => callback(answer.IsDone ? RequestStatus.Success : RequestStatus.Exception));
}
