using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Lives;

/// <summary>The popup that sells a full refill of lives for coins, and gives a few for a video.</summary>
public sealed class LifeScreen : Popup, IWindowClosed
{
    /// <summary>The popup's name on the window stack.</summary>
    public const string WindowName = "Life-Refill";

    private const string ShowCount = StoredKeys.LifeScreenShowCount;
    private const string RefillCount = StoredKeys.LifeRefilledCount;
    private const string CoinRefillCount = StoredKeys.LifeRefilledCoinUsed;
    private const string VideoRefillCount = StoredKeys.LifeRefilledVideoUsed;
    private const float ActionDelay = 0.5f;
    private const float PausedCloseDelay = 1;

    private int _livesAtOpening;

    public int LifeRefillCoinValue { get; set; } = 12;

    public SceneObject? btnCoins { get; set; }

    public SceneObject? VideoButton { get; set; }

    /// <summary>Shows how many lives a video gives.</summary>
    public Label? VideoLives { get; set; }

    /// <summary>Shows the price.</summary>
    public Label? LifeText { get; set; }

    /// <summary>A hint that exists in English only.</summary>
    public SceneObject? lifeRefillInstruction { get; set; }

    /// <summary>The player wanted to start a level: its booster screen follows if the popup closes with a life.</summary>
    public bool shouldOpenBoostScreen { get; set; }

    private static LifeController Lives => LifeController.instance;

    private static int LivesForVideo => FirebaseController.remoteConfig.watch_video_lives_count;

    /// <summary>Only the visits of a player with at most one life count in the statistics.</summary>
    private static bool IsShortOfLives => Lives.livesCount <= 1;

    /// <returns>False, with nothing opened, when the lives are full.</returns>
    public static bool Open(bool openBoostScreen)
    {
        if (Lives.IsFull)
            return false;
        var window = StackManager.instance.SpawnUIScreen("Life-Refill-Zero-Ad")!;
        window.Name = WindowName;
        window.Get<LifeScreen>()!.shouldOpenBoostScreen = openBoostScreen;
        return true;
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(() =>
    {
        Close();
        if (Lives.livesCount < 1 && EpisodeScreen.instance is { IsRunning: true })
            MapEvents.Current.OnRefillDeclined();
    }, ActionDelay);

    [Bound]
    public void OnReloadClick() => Answer(OnReload, ActionDelay);

    [Bound]
    public void OnVideoButtonClicked() => Answer(() =>
    {
        if (StackManager.instance.PeekScreen() != Object || !RequireInternet())
            return;
        VideoButton?.Active = false;
        RewardedVideo.Show(this, AdPlacement.LifeScreen, OnVideoCompleted, isCounted: true);
    }, ActionDelay);

    public void OnWindowClosed()
    {
        if (!shouldOpenBoostScreen || Lives.livesCount < 1)
            return;
        // In regular play level 1 is also the value before any choice.
        if (UserProfile.CurrentLevel == 1 && NowPlaying.IsRegular)
            UserProfile.CurrentLevel = UserProfile.lastUnlokedLevel;
        EpisodeScreenManager.QueueBoostScreen();
    }

    protected override void OnEnable()
    {
        _livesAtOpening = Lives.livesCount;
        if (IsShortOfLives)
        {
            World.Preferences.AddInt(ShowCount);
            ReportRefills();
        }
        FirebaseController.analytics.LogScreenName(_livesAtOpening == 0 ? ScreenName.nolife_screen : ScreenName.morelife_screen);
        LifeText?.Text = LifeRefillCoinValue.ToString(CultureInfo.InvariantCulture);
        VideoLives?.Text = $"+{LivesForVideo}";
        ShowInstruction();
        LifeController.OnLifeCountUpdatedEvent += OnLifeCountUpdated;
        OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResume;
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeCountUpdatedEvent -= OnLifeCountUpdated;
        OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResume;
    }

    private static void ReportRefills()
    {
        UserProfile.ReportShare(UserProperty.ACC_LifeRefillP, RefillCount, ShowCount);
        UserProfile.ReportShare(UserProperty.ACC_LifeCoinP, CoinRefillCount, ShowCount);
        UserProfile.ReportShare(UserProperty.ACC_LifeVideoP, VideoRefillCount, ShowCount);
    }

    private void CountRefill(string kind)
    {
        if (!IsShortOfLives)
            return;
        World.Preferences.AddInt(RefillCount);
        World.Preferences.AddInt(kind);
        ReportRefills();
    }

    private void ShowInstruction() => lifeRefillInstruction?.Active = !Lives.IsFull && LocaleManager.instance.currentLocale?.languageLocale == "EN";

    private void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        ShowInstruction();
        if (isFull || livesCount < 1)
            return;
        btnCoins?.RestartTween("life");
        if (livesCount == 1 && _livesAtOpening == 0 && !RewardedVideo.IsPlaying)
            Close();
    }

    private void OnAppPauseResume(bool isPaused)
    {
        if (isPaused && Lives.livesCount >= 1 && !RewardedVideo.IsPlaying)
            CloseAfter(PausedCloseDelay);
    }

    /// <summary>Sells a refill. Lives that have become full meanwhile cost nothing.</summary>
    private void OnReload()
    {
        if (StackManager.instance.PeekScreen() != Object)
            return;
        if (Lives.IsFull)
        {
            Close();
        }
        else if (UserProfile.DeductCurrency(LifeRefillCoinValue, shouldUpdateAWS: false))
        {
            Refill();
        }
        else
        {
            Close();
            StackManager.instance.OpenShopScreen(ShopOpener.Life);
        }
    }

    private void Refill()
    {
        CountRefill(CoinRefillCount);
        UserProfile.instance?.UpdateLevelField(UpdatedLevelDataField.LifeCoinSpent, LifeRefillCoinValue);
        Lives.OnLifeRefilled(Lives.maxLivesCount);
        FirebaseController.analytics.LogVirtualCurrencySpent(VirtualCurrency.Coin, VirtualItem.Life, LifeRefillCoinValue);
        Object.PlaySound("lifeAddAnimationSound");
        CloseAfter(ActionDelay);
    }

    /// <summary>On the map a heart flies to the counter; over a rescue offer the popup's own hearts fill.</summary>
    private void OnVideoCompleted()
    {
        CountRefill(VideoRefillCount);
        UserProfile.instance?.UpdateLevelField(UpdatedLevelDataField.TotalAdSeen, 1);
        var map = EpisodeScreen.instance is { IsRunning: true } shown ? shown : null;
        map?.HoldForHearts();
        Lives.OnLifeRefilled(LivesForVideo);
        if (map is null)
        {
            Object.PlaySound("lifeAddAnimationSound");
            CloseAfter(ActionDelay);
            return;
        }
        Close();
        map.Start(map.HeartAnim(LivesForVideo));
    }

    private void CloseAfter(float seconds)
    {
        InputController.instance.DisableInputForDelay(seconds);
        Later(seconds, Close);
    }
}
