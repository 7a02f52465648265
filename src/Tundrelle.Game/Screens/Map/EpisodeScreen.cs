using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map;

/// <summary>What the player presses on the map, and the way into the booster screen.</summary>
public sealed partial class EpisodeScreen : Component, INavigationController
{
    /// <summary>Seconds without input once a level is chosen, so that a double click does not also press what its window shows there.</summary>
    private const float LevelPause = 0.5f;

    private const float ReportDelay = 2;
    private const int FirstReportedEpisode = 140;
    private const string FullHint = "lives_full_text";

    /// <summary>Null until the map has been shown once.</summary>
    public static EpisodeScreen? instance => Only<EpisodeScreen>.Instance;

    public EpisodeScrollManager scroll { get; set; } = null!;

    public SettingsPanel SettingsPanel { get; set; } = null!;

    /// <summary>Where flying hearts land.</summary>
    public SceneObject Life_Header { get; set; } = null!;

    /// <summary>Where flying coins land.</summary>
    public SceneObject coinsImage { get; set; } = null!;

    /// <summary>Holds the popup queue while something plays on the map. Hiding the map clears it.</summary>
    public bool shouldWaitTillAnimationCompletion { get; set; }

    /// <summary>No window is open over the map.</summary>
    public bool IsOnTop => Manager.IsOnTop;

    private EpisodeScreenManager Manager => Get<EpisodeScreenManager>()!;

    public bool OnBackButton()
    {
        if (SettingsPanel.isPanelOpen)
            SettingsPanel.OnSettingsMainButtonPressed(true);
        else if (Manager.isNormalFlowRunning)
            return false;
        else if (!NowPlaying.IsRegular)
            Manager.LeaveSpecialEpisode();
        else
            return StackManager.instance.GameWindowStack.Count > 1;
        return false;
    }

    /// <summary>The player has chosen an unlocked level.</summary>
    public void OnLevelButtonPressed(int level)
    {
        if (!InputController.canInput || Manager.isNormalFlowRunning)
            return;
        InputController.instance.DisableInputForDelay(LevelPause);
        Object.PlaySound("ButtonTapSound");
        UserProfile.CurrentLevel = level;
        OpenBoostScreen();
    }

    /// <summary>Opens the booster screen of the current level, or the life screen when no life is left.</summary>
    public void OpenBoostScreen()
    {
        EpisodeScreenManager.EpisodeData._callBoostScreen = false;
        if (!Manager.IsOnTop)
            return;
        UserProfile.CurrentLevel = Math.Min(UserProfile.CurrentLevel, NowPlaying.Furthest);
        UserProfile.isRuntimeEpisode = UserProfile.instance is { } profile
            && profile.GetEpisodeNumberFromLevelNumber(UserProfile.CurrentLevel, "") > profile.staticEpisodes;
        if (LifeController.instance.livesCount < 1)
        {
            OpenLifeScreen(true);
            return;
        }
        InputController.instance.DisableInputForDelay(LevelPause);
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.OpenEpisode?.BoostWindow ?? "BoostScreen");
    }

    /// <summary>Opens the life screen, or shows a hint when the lives are full.</summary>
    public void OpenLifeScreen(bool openBoostScreen)
    {
        if (LifeScreen.Open(openBoostScreen) || Object.Find(FullHint) is not null)
            return;
        var hint = World.Spawn("Parts/Map/lives_full_text", Object);
        hint.Name = FullHint;
        hint.FollowLanguage();
    }

    [Bound]
    public void OnLifeButtonPressed() => Answer(() => OpenLifeScreen(false));

    [Bound]
    public void OnCoinsButtonPressed() => Answer(static () => StackManager.instance.OpenShopScreen(ShopOpener.Map));

    [Bound]
    public void OnEventExitButtonPressed() => Answer(Manager.LeaveSpecialEpisode);

    protected override void OnCreate()
    {
        Only<EpisodeScreen>.Enter(this);
        scroll.EpisodeInViewChanged += ShowEpisode;
        Later(ReportDelay, ReportPlayer);
    }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.episode_screen);
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        ShowEpisode(Math.Max(scroll.EpisodeInView, 1));
    }

    protected override void OnDisable()
    {
        LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;
        shouldWaitTillAnimationCompletion = false;
        Object.Find(FullHint)?.Destroy();
    }

    private static void ReportPlayer()
    {
        int episode = UserProfile.lastUnlokedLevel / UserProfile.EpisodeTotalLevels;
        if (episode >= FirstReportedEpisode)
            FirebaseController.analytics.SetUserProperty(UserProperty.last_episode_unlock, episode);
        bool pays = UserProfile.instance?.GetTotalInAppCount() > 0;
        FirebaseController.analytics.SetUserProperty(UserProperty.user_pay_type, pays ? UserPropertyType.paying : UserPropertyType.nonpaying);
    }

    /// <summary>Answers a click, unless a popup has opened during the click's delay.</summary>
    internal void Answer(Action work) => GameUIController.instance.AnswerTap(this, () =>
    {
        if (Manager.IsOnTop && !Manager.isNormalFlowRunning)
            work();
    });
}
