using Tundrelle.Engine.Ui;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Ui;

/// <summary>The component on the window canvas: button feedback, the loading screens and the menu music.</summary>
public sealed partial class GameUIController : Component
{
    /// <summary>Seconds from a click to its action, so that the button's feedback comes first.</summary>
    public const float OnButtonClickMethodInvokeDelay = 0.2f;

    /// <summary>Seconds for which a click closes the input gate.</summary>
    public const float TapPause = 0.5f;

    /// <summary>The controller of the current scene; created with an empty canvas if the scene has none.</summary>
    public static GameUIController instance => Only<GameUIController>.Instance ?? MakeCanvas(World.Current).Add<GameUIController>();

    /// <summary>The parent of all windows.</summary>
    public SceneObject UICanvas => Object;

    public Loading? loadingScreen { get => field.Live(); set; }

    public LoadingHint? loadingHintScreen { get => field.Live(); set; }

    /// <summary>
    /// The common button handler. Does nothing while the input gate is closed; otherwise closes it for the pause, gives the
    /// click feedback and runs the action after the delay.
    /// </summary>
    /// <param name="host">Owns the delayed call; destroying it cancels the action.</param>
    public void AnswerTap(Component host, Action work, float delay = OnButtonClickMethodInvokeDelay, float pause = TapPause)
    {
        if (!InputController.canInput)
            return;
        InputController.instance.DisableInputForDelay(pause);
        OnButtonTap(World.Pointer.Clicked);
        host.Later(delay, work);
    }

    /// <summary>The feedback of a click: the normal tap sound, and sparkles on the button if there is one.</summary>
    public void OnButtonTap(Button? button, bool PlayTapSound = true)
    {
        NoteClick(button);
        if (PlayTapSound)
            Object.PlaySound("ButtonTapSound");
        if (button is not null && !World.IsHeadless)
            ParticleSpawner.ParticlePool.Spawn("button tap", place: button.Object.Position);
    }

    /// <summary>For handlers that play the tap sound themselves: round buttons and close buttons have a second sound.</summary>
    public void PlayButtonTapSound(ButtonTypes buttonType)
    {
        NoteClick(World.Pointer.Clicked);
        Object.PlaySound(buttonType is >= ButtonTypes.close_button and <= ButtonTypes.Circlebutton_orange ? "ButtonTapSound2" : "ButtonTapSound");
    }

    public void PlayPopupSound() => Object.PlaySound("popupTransition");

    /// <summary>Shows the loading screen with a tip: for levels.</summary>
    /// <param name="loadTime">Seconds until it hides itself; with 0 it stays until it is hidden.</param>
    public void showLoadingHintScreen(float loadTime, bool FadeinLoading)
    {
        if (loadingHintScreen is { } screen)
            Cover(screen, loadTime, FadeinLoading, HideLoadingHintScreen, nameof(HideLoadingHintScreen));
    }

    public void HideLoadingHintScreen() => loadingHintScreen?.FadeOutLoadScreen();

    public void ShowLoadingScreen(float loadTime, bool FadeinLoading)
    {
        if (loadingScreen is { } screen)
            Cover(screen, loadTime, FadeinLoading, HideLoadingScreen, nameof(HideLoadingScreen));
    }

    public void HideLoadingScreen() => loadingScreen?.FadeOutLoadScreen();

    /// <summary>Ends the program after the delay, in seconds.</summary>
    public void QuitGame(float delay) => Later(delay, () => World.WantsToEnd = true);

    protected override void OnCreate() => Only<GameUIController>.Enter(this);

    protected override void OnEnable() => AudioManager.initAudioStatus();

    /// <summary>Notes a click in the crash log. All buy buttons share one name, so their parent's name tells them apart.</summary>
    private static void NoteClick(Button? button)
    {
        if (button?.Object is { } thing)
            FirebaseController.Instance.LogCrashlyticsLogs($"{StackManager.instance.PeekScreenName()}_{(thing.Name == "btn-buy" ? thing.Parent : thing)?.Name}");
    }

    private static SceneObject MakeCanvas(World world)
    {
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>().LeavesFooter = true;
        return canvas;
    }

    private void Cover(LoadingCover screen, float loadTime, bool fades, Action hide, string hideName)
    {
        // A second call must not uncover for a moment what the screen hides.
        fades &= !screen.IsRunning;
        if (!fades && !screen.IsWhole)
            World.View.Cut();
        screen.Object.Active = true;
        screen.FadeInLoadScreen(fades);
        if (loadTime <= 0)
            return;
        CancelCalls(hideName);
        Later(loadTime - LoadingCover.FadeOutSeconds, hide, name: hideName);
    }
}
