using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Ads.Rewarded;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Ads;

/// <summary>
/// Starts the ad network and keeps a video of each rewarded unit loaded. Screens offer videos through <see cref="RewardedVideo"/>.
/// The remove-ads purchase does not stop rewarded videos.
/// </summary>
public sealed partial class AdMobController : Singleton<AdMobController>
{
    private const float FirstLoadDelay = 4.5f;
    private const float FirstBoostLoadDelay = 3;
    private const float LoadDelayAfterTurn = 0.5f;
    private const float ReconnectionDelay = 3;
    private const float LoadDelayAfterReconnection = 1;

    /// <summary>The input gate stays closed after a video until its outcome is paid.</summary>
    private const float ClosingPause = 1;

    /// <summary>A video that starts within this many seconds of the last one's close is reported.</summary>
    private const double InstantSeconds = 10;

    private AdSlot _main = null!;
    private AdSlot _boost = null!;
    private bool _isInitializing;
    private double _closedAt = double.NegativeInfinity;
    private ScreenOrientation _orientation;

    /// <summary>A shown video earned its reward. Every subscriber hears it, whoever started the video.</summary>
    public event Action? OnAdVideoCompleted;

    /// <summary>A shown video was closed early, or could not be shown.</summary>
    public event Action? OnAdVideoFailed;

    /// <summary>The network is ready; the other ad units start from here.</summary>
    public event Action? Initialized;

    public bool isAdsInitialize { get; private set; }

    /// <summary>The placement of the last video that was asked for.</summary>
    public AdPlacement currentAd { get; private set; } = AdPlacement.Other;

    /// <summary>A rewarded video was shown and its outcome is pending.</summary>
    public bool isAdClicked => _main.IsShowing || _boost.IsShowing;

    /// <summary>Starts the network. Offline it is started by the next attempt to load a video.</summary>
    public void Init()
    {
        _orientation = OrientationDetector.instance.currentOrientation;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SessionManager.OnAdsExpireEvent += _main.Expire;
        SessionManager.SessionBegan += _ => ResetAdsSessionCount();
        Reconnection.Watch(this, ReconnectionDelay, () =>
        {
            _main.LoadAfter(LoadDelayAfterReconnection);
            _boost.LoadAfter(LoadDelayAfterReconnection);
        });
        InitializeAds();
    }

    public bool IsAdAvailable(AdPlacement placement) => AdClient.IsOnline && SlotFor(placement).IsLoaded && !isAdClicked;

    /// <returns>False when no video is loaded; otherwise exactly one of the two events follows.</returns>
    public bool ShowRewardedVideo(AdPlacement placement)
    {
        if (isAdClicked)
            return false;
        currentAd = placement;
        if (World.RealTime - _closedAt < InstantSeconds)
            FirebaseController.analytics.LogEventWithoutParameters("watch_video_click_instant");
        var slot = SlotFor(placement);
        if (!slot.IsLoaded)
            return false;
        if (slot == _main)
            RewardedUnits.ReportMainShow();
        else
            RewardedUnits.ReportBoostShow();
        UpdateAdShownCount();
        return slot.Show();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _main = RewardedUnits.CreateMain(InitializeAds);
        _boost = RewardedUnits.CreateBoost(() => isAdsInitialize && Constants.isAdMobAdsEnable);
        _main.Closed += () => _closedAt = World.RealTime;
        foreach (var slot in (AdSlot[])[_main, _boost])
        {
            slot.Closed += static () => InputController.instance.DisableInputForDelay(ClosingPause);
            slot.Decided += ReportOutcome;
        }
    }

    private AdSlot SlotFor(AdPlacement placement) => placement == AdPlacement.BoostScreen && _boost.IsLoaded ? _boost : _main;

    /// <returns>Whether the network is ready yet.</returns>
    private bool InitializeAds()
    {
        if (!_isInitializing && AdClient.IsOnline)
        {
            _isInitializing = true;
            FirebaseController.analytics.LogEventWithoutParameters("ads_init_start");
            AdClient.Current.Initialize(OnInitialized);
        }
        return isAdsInitialize;
    }

    private void OnInitialized()
    {
        isAdsInitialize = true;
        FirebaseController.analytics.LogEventWithoutParameters("ads_init_done");
        _main.LoadAfter(FirstLoadDelay);
        _boost.LoadAfter(FirstBoostLoadDelay);
        Initialized?.Invoke();
    }

    private void OnOrientationChanged(ScreenOrientation orientation)
    {
        if (!isAdsInitialize || orientation == _orientation)
            return;
        _orientation = orientation;
        _main.LoadAfter(LoadDelayAfterTurn);
    }

    private void ReportOutcome(bool isRewarded)
    {
        if (!isRewarded)
        {
            OnAdVideoFailed?.Invoke();
        }
        else if (OnAdVideoCompleted is { } completed)
        {
            completed();
            UserProfile.instance?.UpdateTotalAdsSeen(reset: false, isRescue: currentAd == AdPlacement.Rescue);
        }
    }
}
