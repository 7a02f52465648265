using Tundrelle.Engine;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Play.Journeys;

/// <summary>
/// Works out where adverts belong, from the windows that open and the built-in pacing values, and checks what is shown against
/// that. It states the rules anew on purpose, and asks none of the game's ad controllers.
/// </summary>
internal sealed class AdvertWatch(JourneyPlan plan) : IJourneyWatch
{
    /// <summary>The first launch that may open with an advert; after it every second one does.</summary>
    private const int FirstAppOpenLaunch = 3;

    private const int FirstBannerLevel = 12;

    // An interstitial follows these levels in any case, and others by the count of attempts.
    private const int EarlyLevel = 3;
    private const int SecondEarlyLevel = 5;
    private const int LastFreeLevel = 7;
    private const int AttemptsPerInterstitial = 3;
    private const double LeastSecondsBetween = 180;

    /// <summary>Apart from the early ones, a player sees none before this level is unlocked.</summary>
    private const int FirstPacedLevel = 13;

    /// <summary>A player past this level gets one after the first attempt of a session, except in the very first session.</summary>
    private const int LastLevelWithoutOpening = 30;

    // The request for a review on these levels, some sessions after the first one, is not disturbed.
    private const int FirstReviewLevel = 26;
    private const int LastReviewLevel = 30;
    private const int SessionsToReview = 5;

    // Seconds in which a banner may come and go.
    private const int BannerMayTake = 15;
    private const int BannerMayStay = 2;

    private static readonly string[] s_withoutBanner =
    [
        "ShopScreen", "StartupScreen", "MoreGamesMainMenu", "DailyRewards", "League_Upgrade", "TournamentStartScreen", "StarTournamentStartScreen",
    ];

    private readonly List<int> _interstitialLevels = [];
    private readonly List<int> _appOpenLaunches = [];
    private int _banners;
    private int _launches;
    private World _world = null!;
    private Run _run = new();

    /// <summary>What the game forgets when it ends.</summary>
    private sealed class Run
    {
        public bool IsAppOpenDue;
        public bool HasStarted;
        public bool HoldsInterstitial;
        public int Attempts;
        public bool? OpensWithAdvert;
        public double LastClose = double.NegativeInfinity;
        public int? DueAfterLevel;
        public int SecondsWithoutBanner;
        public int SecondsWithWrongBanner;
    }

    public string Summary => $"adverts: interstitials after levels [{string.Join(' ', _interstitialLevels)}], "
        + $"app-open on launches [{string.Join(' ', _appOpenLaunches)}], {_banners} banners{(AreRemoved ? ", then removed" : "")}";

    private bool HasConsent => _world.Preferences.GetInt("isUserConsentTaken") == 1;

    private bool AreRemoved => _world.Preferences.GetInt("removeAds") == 1;

    private bool MayShow => plan.IsDemo && HasConsent && !AreRemoved;

    private int Session => _world.Preferences.GetInt(StoredKeys.SessionCount);

    public void Follow(World world)
    {
        (_world, _run) = (world, new Run());
        _run.IsAppOpenDue = MayShow && ++_launches >= FirstAppOpenLaunch && (_launches - FirstAppOpenLaunch) % 2 == 0;
        var network = new WatchedNetwork(AdClient.Current.Network);
        network.Contacted += () => Require(HasConsent, "the ad network was called before consent");
        network.Started += OnStarted;
        network.Shown += OnShown;
        network.Closed += kind => _run.LastClose = kind == AdKind.Interstitial ? world.RealTime : _run.LastClose;
        AdClient.Current.Network = network;
        StackManager.OnScreenStatusUpdatedEvent += OnWindow;
    }

    public string? Conclude() => plan.Buys && !AreRemoved ? "the adverts were never bought off" : null;

    private void OnStarted()
    {
        _run.HasStarted = true;
        Require(!_run.IsAppOpenDue, $"launch {_launches} had no app-open advert");
        _run.OpensWithAdvert ??= Session > 1 && UserProfile.lastUnlokedLevel > LastLevelWithoutOpening;
        UserProfile.instance!.Later(1, LookAtScreen, 1);
    }

    private void OnShown(AdKind kind)
    {
        Require(MayShow || kind == AdKind.Rewarded, $"an advert of kind {kind} was shown to a player who should see none");
        switch (kind)
        {
            case AdKind.AppOpen:
                Require(_run.IsAppOpenDue, $"launch {_launches} had an app-open advert");
                _appOpenLaunches.Add(_launches);
                _run.IsAppOpenDue = false;
                break;
            case AdKind.Interstitial:
                Require(_run.DueAfterLevel is not null, "an interstitial was shown that was not due");
                _interstitialLevels.Add(_run.DueAfterLevel ?? 0);
                (_run.DueAfterLevel, _run.HoldsInterstitial, _run.Attempts) = (null, false, 0);
                break;
            case AdKind.Banner:
                _banners++;
                break;
        }
    }

    private void OnWindow(bool isOpened, string window)
    {
        if (window == "BoostScreen" && isOpened)
            _run.HoldsInterstitial |= _run.HasStarted && UserProfile.CurrentLevel >= NowPlaying.Furthest;
        if (window is not ("LevelComplete" or "LevelFail"))
            return;
        int level = window == "LevelFail" ? UserProfile.CurrentLevel : UserProfile.CurrentLevel - 1;
        if (isOpened)
            _run.Attempts++;
        else if (IsInterstitialDue(level) && _run.HoldsInterstitial && MayShow)
            _run.DueAfterLevel = level;
    }

    private bool IsInterstitialDue(int level)
    {
        if (level is EarlyLevel or SecondEarlyLevel)
        {
            _run.Attempts = AttemptsPerInterstitial;
            return true;
        }
        bool reviewIsNear = level is >= FirstReviewLevel and <= LastReviewLevel
            && Session >= _world.Preferences.GetInt(StoredKeys.NativeFlowLaunchedSession) + SessionsToReview;
        if (level <= LastFreeLevel || UserProfile.lastUnlokedLevel < FirstPacedLevel || reviewIsNear)
            return false;
        bool isTurn = _run.Attempts >= AttemptsPerInterstitial || _run.OpensWithAdvert == true;
        _run.OpensWithAdvert = false;
        // The game decides one step after the window has closed.
        return isTurn && _world.RealTime + World.StepSeconds - _run.LastClose >= LeastSecondsBetween;
    }

    /// <summary>Once a second: the banner is where it belongs, and no interstitial is overdue.</summary>
    private void LookAtScreen()
    {
        string window = StackManager.instance.PeekScreenName();
        bool isShown = _world.Root.Children.Any(static canvas => canvas.Find("DemoBanner") is not null);
        bool isSpecialMap = window == "EpisodeScreen" && !NowPlaying.IsRegular;
        bool hasPlace = !_world.View.IsLandscape && !isSpecialMap && !s_withoutBanner.Contains(window);
        bool mayShow = MayShow && hasPlace && UserProfile.lastUnlokedLevel >= FirstBannerLevel;

        _run.SecondsWithWrongBanner = isShown && !mayShow ? _run.SecondsWithWrongBanner + 1 : 0;
        Require(_run.SecondsWithWrongBanner < BannerMayStay, $"{window} has a banner");
        _run.SecondsWithoutBanner = mayShow && !isShown && window is "GamePlay" or "EpisodeScreen" ? _run.SecondsWithoutBanner + 1 : 0;
        Require(_run.SecondsWithoutBanner < BannerMayTake, $"{window} has no banner");
        Require(_run.DueAfterLevel is null || window != "BoostScreen", $"no interstitial followed level {_run.DueAfterLevel}");
    }

    private void Require(bool holds, string fault)
    {
        if (!holds)
            _world.Log.Error(fault);
    }
}
