using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Ui;

/// <summary>
/// Stands on the canvas that holds all windows: the answer that every button gives, the loading screens, and the music of
/// the menus.
/// </summary>
public sealed class GameUIController : Component
{
    /// <summary>From a tap to what it does, so that the player sees and hears the button first.</summary>
    public const float OnButtonClickMethodInvokeDelay = 0.2f;

    private const float TapPause = 0.5f;
    private const float MusicFadeSeconds = 1.5f;

    /// <summary>The loading screen begins to go this much before its time is over.</summary>
    private const float LoadingFade = 0.25f;

    /// <summary>The one of the present scene; a scene without one gets an empty canvas.</summary>
    public static GameUIController instance => Only<GameUIController>.Instance ?? MakeCanvas(World.Current).Add<GameUIController>();

    /// <summary>The parent of all windows.</summary>
    public SceneObject UICanvas => Object;

    public Loading? loadingScreen { get => field.Live(); set; }

    public LoadingHint? loadingHintScreen { get => field.Live(); set; }

    /// <summary>
    /// What every button does: nothing while the gate is shut; otherwise it shuts the gate for a moment, clicks, and does
    /// its work a little later.
    /// </summary>
    /// <param name="host">Does the work, unless it is destroyed before.</param>
    public void AnswerTap(Component host, Action work, float delay = OnButtonClickMethodInvokeDelay)
    {
        if (!InputController.canInput)
            return;
        InputController.instance.DisableInputForDelay(TapPause);
        OnButtonTap(World.Pointer.Clicked);
        host.Later(delay, work);
    }

    /// <summary>The feedback of a click: the normal tap sound, and sparkles on the button if there is one.</summary>
    public void OnButtonTap(Button? button, bool PlayTapSound = true)
    {
        LogCrashlyticsEvents(button);
        if (PlayTapSound)
            Object.PlaySound("ButtonTapSound");
        if (button is not null && !World.IsHeadless)
            ParticleSpawner.ParticlePool.Spawn("button tap", place: button.Object.Position);
    }

    /// <summary>For handlers that play the tap sound themselves: round buttons and close buttons have a second sound.</summary>
    public void PlayButtonTapSound(ButtonTypes buttonType)
    {
        LogCrashlyticsEvents(World.Pointer.Clicked);
        Object.PlaySound(buttonType is >= ButtonTypes.close_button and <= ButtonTypes.Circlebutton_orange ? "ButtonTapSound2" : "ButtonTapSound");
    }

    public void PlayPopupSound() => Object.PlaySound("popupTransition");

    /// <summary>Shows the loading screen with a tip: for levels.</summary>
    /// <param name="loadTime">After so many seconds it goes by itself; 0: it stays.</param>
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

    /// <summary>Starts the music of the menus, if it does not play.</summary>
    public void EnableBGSoundForUI()
    {
        var music = MenuMusic;
        Stop(nameof(FadeOut));
        music.Volume = 1;
        if (!music.IsPlaying)
            music.Play();
    }

    public void DisableBGSoundForUI()
    {
        if (MenuMusic is { IsPlaying: true } music)
            Start(nameof(FadeOut), FadeOut(music));
    }

    /// <summary>Ends the program after so many seconds.</summary>
    public void QuitGame(float delay) => Later(delay, () => World.WantsToEnd = true);

    protected override void OnCreate() => Only<GameUIController>.Enter(this);

    protected override void OnEnable() => AudioManager.initAudioStatus();

    private SoundSource MenuMusic
    {
        get
        {
            var holder = Object.Find("UIBGSound") ?? new SceneObject(World, "UIBGSound", Object);
            if (holder.Get<SoundSource>() is { } known)
                return known;
            var source = holder.Add<SoundSource>();
            (source.Clip, source.Loops) = (World.Content.Sounds.Find("UIBGSound"), true);
            return source;
        }
    }

    /// <summary>Notes a click in the crash log. All buy buttons have one name, so their parent's name tells them apart.</summary>
    private static void LogCrashlyticsEvents(Button? button)
    {
        if (button?.Object is { } thing)
            FirebaseController.Instance.LogCrashlyticsLogs($"{StackManager.instance.PeekScreenName()}_{(thing.Name == "btn-buy" ? thing.Parent : thing)?.Name}");
    }

    private static SceneObject MakeCanvas(World world)
    {
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>();
        return canvas;
    }

    private void Cover(LoadingCover screen, float loadTime, bool fades, Action hide, string hideName)
    {
        screen.Object.Active = true;
        screen.FadeInLoadScreen(fades);
        if (loadTime <= 0)
            return;
        CancelCalls(hideName);
        Later(loadTime - LoadingFade, hide, name: hideName);
    }

    private IEnumerator<Wait> FadeOut(SoundSource music)
    {
        while (music.Volume > 0)
        {
            music.Volume -= World.Delta / MusicFadeSeconds;
            yield return Wait.NextFrame;
        }
        music.Stop();
        music.Volume = 1;
    }
}
