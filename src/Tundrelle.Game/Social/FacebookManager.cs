using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Social.Network;

namespace Tundrelle.Game.Social;

/// <summary>The game's only way to the social network: login, friends, requests and shares. Without one they report failure or do nothing.</summary>
public sealed partial class FacebookManager
{
    private const string IsLoggedInKey = "isFacebookLoginDone";
    private const string HasEverLoggedInKey = "isFacebookLoginSucessfully";
    private const string IsCheckedKey = "FacebookProcessCompleted";
    private const float ReturnDelay = 0.5f;

    /// <summary>A return to the foreground within this many seconds of the start is not a new activation.</summary>
    private const float StartSeconds = 15;

    private ISocialNetwork? _network;

    public static FacebookManager instance => World.Current.Shared<FacebookManager>();

    /// <summary>The network is ready; tells whether it holds a login.</summary>
    public event Action<bool>? OnInitCompleted;

    /// <summary>A login attempt has ended; true once the player's own profile is read.</summary>
    public event Action<bool>? OnLoginCompleted;

    public event Action? OnLogoutCompleted;

    public bool isFBInitialized { get; private set; }

    public bool isUserFriendsPermission { get; private set; }

    /// <summary>The social id of the last login, even after a logout.</summary>
    public static string MeId => SocialAccount.MeId;

    public static string MeName => SocialAccount.MeName;

    public static bool HasEverLoggedIn => Preferences.GetInt(HasEverLoggedInKey) == 1;

    public static bool isInternetAvailable => UserProfile.instance?.isInternetAvailable() != false;

    /// <summary>The link that every share carries.</summary>
    public static string FBStoreLink => KeyManager.Instance.GetFieldValue_string("FBStoreLink_google", UserProfile.instance?.RateUsURL ?? "");

    private static Preferences Preferences => World.Current.Preferences;

    /// <summary>Null unless the network is ready and holds a login.</summary>
    private ISocialNetwork? Session => isFBInitialized && _network!.IsLoggedIn ? _network : null;

    public bool isUserLoggedIn() => Session is not null && isInternetAvailable;

    /// <summary>Chooses the network. Call it before the game begins.</summary>
    public void Use(ISocialNetwork network) => (_network, SocialAccount.HasNetwork) = (network, true);

    /// <summary>Starts the network's client, and resumes the login of a returning player.</summary>
    public void Begin()
    {
        SocialAccount.MeId = Preferences.GetString("FacebookId", SocialAccount.NoId);
        SocialAccount.MeName = Preferences.GetString("FacebookName", "Guest User");
        // Also while friends are switched off: the cloud may switch them on during this run.
        _network?.Initialize(OnInitComplete);
    }

    public void Login()
    {
        if (!isFBInitialized)
        {
            OnLoginCompleted?.Invoke(false);
            return;
        }
        if (Session is not null)
        {
            OnLoggedIn();
            return;
        }

        // A session that ended without a logout leaves its account's lists, and perhaps an unfinished download.
        ForgetPlayer();
        _network!.LogIn(["public_profile"], OnLoggedIn);
    }

    /// <summary>Logs out. The device keeps its progress, and remembers whose it is.</summary>
    public void Logout()
    {
        if (Session is not { } session)
            return;
        session.LogOut();
        Preferences.SetInt(IsCheckedKey, 0);
        Preferences.SetInt(IsLoggedInKey, 0);
        isUserFriendsPermission = SocialAccount.isUserLoggedIn = false;
        ForgetPlayer();
        SocialAccount.AnnounceChange();
        OnLogoutCompleted?.Invoke();
    }

    /// <summary>Shares a link, and tells whether it was posted.</summary>
    public void ShareMessage(string title, string message, string photoURL, Action<bool> completionHandler)
    {
        if (isFBInitialized)
            _network!.Share(new(title, message, FBStoreLink, photoURL), answer => completionHandler(GraphJson.IsPosted(answer)));
        else
            completionHandler(false);
    }

    /// <summary>Takes a network that is logged in already, for windows that are shown alone.</summary>
    internal void UseSession(ISocialNetwork network)
    {
        Use(network);
        isFBInitialized = true;
        FetchProfile(network);
    }

    private void OnInitComplete()
    {
        var (world, network) = (World.Current, _network!);
        isFBInitialized = true;
        network.Activate();
        world.FocusChanged += hasFocus =>
        {
            if (hasFocus && world.RealTime > StartSeconds)
                network.Activate();
        };
        CampaignLink.Fetch(network);
        if (Preferences.GetInt(IsLoggedInKey) != 0)
        {
            UserProfile.instance?.Later(ReturnDelay, RefreshSession);
            return;
        }
        // The network may still hold the login of a player whose data was erased.
        if (network.IsLoggedIn)
            network.LogOut();
        OnInitCompleted?.Invoke(false);
    }

    private void RefreshSession()
    {
        if (!isInternetAvailable)
            return;
        if (Session is { } session)
        {
            FetchProfile(session);
            session.Refresh();
        }
        OnInitCompleted?.Invoke(Session is not null);
    }

    private void OnLoggedIn()
    {
        if (Session is not { } session)
        {
            OnLoginCompleted?.Invoke(false);
            return;
        }
        Preferences.SetInt(IsLoggedInKey, 1);
        Preferences.SetInt(HasEverLoggedInKey, 1);
        FetchProfile(session);
    }

    private void FetchProfile(ISocialNetwork session)
    {
        isUserFriendsPermission = session.Permissions.Contains("user_friends");
        Read("/me", answer =>
        {
            if (GraphJson.Person(answer.Text) is { } me)
                OnProfileRead(me);
        });
    }

    private void OnProfileRead(PlayingFriendsData me)
    {
        Preferences.SetString("FacebookId", SocialAccount.MeId = me.id);
        Preferences.SetString("FacebookName", SocialAccount.MeName = me.name);
        SocialAccount.isUserLoggedIn = true;
        AddPlaying([me]);
        SocialAccount.AnnounceChange();
        OnLoginCompleted?.Invoke(true);

        // A listener may have logged out again.
        if (Session is null)
            return;
        if (!Constants.AWSSync || UserProfile.previousFacebookId == me.id && Preferences.GetInt(IsCheckedKey) != 0)
        {
            FetchFriendsAndRequests();
            return;
        }
        DataBaseManager.instance.CheckIfUserProfileExist(me.id, isChecked =>
        {
            if (!isChecked || Session is null)
                return;
            Preferences.SetInt(IsCheckedKey, 1);
            FetchFriendsAndRequests();
        });
    }

    private void FetchFriendsAndRequests()
    {
        if (!isUserFriendsPermission)
            return;
        GetPlayingFriendsList();
        GetAppRequestData();
    }

    /// <summary>A graph request of the logged-in player. An answer that comes after their logout is dropped.</summary>
    private void Read(string path, Action<GraphAnswer> then) => Session?.Graph(GraphMethod.Get, path, WhileLoggedIn(then));

    private Action<T> WhileLoggedIn<T>(Action<T> then)
    {
        int logouts = _logouts;
        return answer =>
        {
            if (logouts == _logouts)
                then(answer);
        };
    }
}
