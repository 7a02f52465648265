using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Menu;

/// <summary>The main menu: the logo, the play button and, on the first launch, the consent panel.</summary>
public sealed partial class MainScene : Component, INavigationController
{
    public const string ScreenName = "MainMenu";

    /// <summary>The play button follows the logo after this many seconds.</summary>
    private const float PlayButtonDelay = 0.65f;

    /// <summary>Seconds from the end of loading, or a return to the menu, until the menu is ready.</summary>
    private const float ReadyDelay = 0.2f;
    private const float FirstPopupDelay = 1.05f;
    private const float PopupInterval = 1;

    private bool _isReady;

    private sealed class Shared
    {
        public bool IsGameLoaded;
        public bool IsPlayButtonPressed;
    }

    /// <summary>The controllers run and the profile is read. Only the level editor clears it.</summary>
    public static bool isGameLoaded { get => State.IsGameLoaded; set => State.IsGameLoaded = value; }

    /// <summary>Play has been pressed since the program started.</summary>
    public static bool isPlayButtonPressed => State.IsPlayButtonPressed;

    public SceneObject? btnPlay { get => field.Live(); set; }

    /// <summary>Logo and play button; hidden until the player has consented.</summary>
    public SceneObject? MainMenuContent { get => field.Live(); set; }

    /// <summary>Shows when Play is pressed before the game is loaded.</summary>
    public SceneObject? loadingScreen { get => field.Live(); set; }

    public bool DoEnablePlayButton { get; private set; }

    public bool PlayButtonPressed { get; private set; }

    /// <summary>The menu is on top and a click on Play would be answered at once.</summary>
    public bool IsIdle => _isReady && DoEnablePlayButton && !PlayButtonPressed && InputController.canInput && StackManager.instance.PeekScreen() == Object;

    private static Shared State => World.Current.Shared<Shared>();

    /// <summary>The menu never closes: the back key offers to quit, once the player has consented.</summary>
    public bool OnBackButton()
    {
        if (ConsentPanel?.Active != true && GDPRController.UserGDPR_Data.ConsentReceived)
            StackManager.instance.SpawnUIScreen("QuitConfirm-Game");
        return false;
    }

    public void EnablePlayButton()
    {
        if (GDPRController.instance.IsConsentTaken)
            ShowContent();
        btnPlay?.Active = true;
    }

    protected override void OnEnable()
    {
        GDPRController.onGDPRCompleted += OnConsentAgreeButtonCalled;
        Object.FollowLanguage();
        if (!GameMode.withCreator)
            Start(GetReady());
        World.Shared<MenuEvents>().OnShown(this);
    }

    protected override void OnDisable()
    {
        GDPRController.onGDPRCompleted -= OnConsentAgreeButtonCalled;
        CancelCalls();
        loadingScreen?.Active = false;
    }

    /// <summary>Brings in the logo, and then the play button. A click on it waits for the game to load.</summary>
    private void ShowContent()
    {
        if (MainMenuContent is not { Active: false } content)
            return;
        content.Active = true;
        Later(PlayButtonDelay, () =>
        {
            btnPlay?.RestartTween("ready");
            DoEnablePlayButton = true;
        });
    }

    private IEnumerator<Wait> GetReady()
    {
        PlayButtonPressed = false;
        LocaleManager.instance.FollowSystemLanguage();
        AskForConsent();
        yield return Wait.Until(static () => isGameLoaded);
        yield return Wait.Seconds(ReadyDelay);
        StackManager.instance.PushScreen(Object);
        _isReady = true;
        Later(FirstPopupDelay, OfferPopups, PopupInterval);
    }

    private void OfferPopups()
    {
        foreach (var source in World.Shared<MenuEvents>().PopupSources)
        {
            if (IsIdle)
                source();
        }
    }
}
