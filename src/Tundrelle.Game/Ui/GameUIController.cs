using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Ui;

/// <summary>The component on the window canvas: button feedback, the loading screens and the menu music.</summary>
public sealed class GameUIController : Component
{
    /// <summary>Seconds from a click to its action, so that the button's feedback comes first.</summary>
    public const float OnButtonClickMethodInvokeDelay = 0.2f;

    /// <summary>Seconds for which a click closes the input gate.</summary>
    public const float TapPause = 0.5f;

    /// <summary>Seconds at the end of a jingle in which the next music may begin already.</summary>
    public const float JingleTail = 0.6f;

    private const string MenuMusic = "UIBGSound";
    private const string TravelMusic = "MapBgSound";

    /// <summary>Between two pieces of the menus, so that the first has faded away.</summary>
    private const float MusicPause = 0.4f;
    private const float MusicFadeSeconds = 1.5f;
    private const float MusicHushSeconds = 0.4f;
    private const float MusicRiseSeconds = 0.8f;

    /// <summary>The beats in a bar of all pieces of the menus.</summary>
    private const int BarBeats = 4;

    /// <summary>Where less is left of a piece, in seconds, it counts as played to its end.</summary>
    private const float LastSeconds = 5;

    /// <summary>Where each piece of the menus goes on the next time.</summary>
    private readonly Dictionary<SoundClip, float> _places = [];

    /// <summary>Whose turn it is on the map.</summary>
    private string _mapMusic = TravelMusic;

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

    /// <summary>Takes the place of the map's music.</summary>
    public string? SeasonMusic { get; set; }

    /// <summary>
    /// The piece of the map, which begins with the result of a level already. When it has been played to its end, that of the menus
    /// has its turn.
    /// </summary>
    public string MapMusic => SeasonMusic ?? _mapMusic;

    public void PlayMapMusic()
    {
        ChangeThemeBGSound(MapMusic);
        EnableBGSoundForUI();
    }

    public void PlayMenuMusic()
    {
        ChangeThemeBGSound(MenuMusic);
        EnableBGSoundForUI();
    }

    /// <summary>Starts the music of the menus, if it does not play. After a level it waits for the end of the result's jingle.</summary>
    public void EnableBGSoundForUI() => EnableMusic(0);

    private void EnableMusic(float shortestWait)
    {
        var music = UIBGSound;
        float wait = Math.Max(shortestWait, World.Sounds.ResultSeconds - JingleTail);
        if (!music.IsPlaying)
        {
            music.Volume = wait > 0 ? 0 : 1;
            music.PlayDelayed(wait);
        }
        FadeMusic(1, MusicRiseSeconds, Math.Max(0, wait));
    }

    /// <summary>Changes the music of the menus. The piece that is playing is not restarted.</summary>
    public void ChangeThemeBGSound([NamesContent(ContentKind.Sound)] string name)
    {
        var (music, clip) = (UIBGSound, World.Content.Sounds.Find(name));
        if (music.Clip == clip)
            return;
        bool wasPlaying = music.IsPlaying;
        LeaveMusic();
        (music.Clip, music.From) = (clip, clip is null ? 0 : PlaceOf(clip));
        if (wasPlaying)
            EnableMusic(MusicPause);
    }

    /// <summary>
    /// After a start of the program the map's piece begins with a section that depends on the level, so that short visits hear all of it.
    /// </summary>
    private float PlaceOf(SoundClip clip)
    {
        if (!_places.TryGetValue(clip, out float place) && clip is { Name: TravelMusic, Sections: [_, ..] sections })
            place = sections[Math.Max(0, UserProfile.lastUnlokedLevel - 1) % sections.Count];
        return place;
    }

    public void DisableBGSoundForUI()
    {
        if (UIBGSound.IsPlaying)
            FadeMusic(0, MusicFadeSeconds, then: EndMusic);
    }

    /// <summary>Takes the music of the menus away until <see cref="RaiseMusic"/>, while it plays on unheard.</summary>
    public void HushMusic() => FadeMusic(0, MusicHushSeconds);

    public void RaiseMusic() => FadeMusic(1, MusicRiseSeconds);

    /// <summary>Ends the program after the delay, in seconds.</summary>
    public void QuitGame(float delay) => Later(delay, () => World.WantsToEnd = true);

    protected override void OnCreate() => Only<GameUIController>.Enter(this);

    protected override void OnEnable() => AudioManager.initAudioStatus();

    /// <summary>The source of the menu music.</summary>
    public SoundSource UIBGSound
    {
        get
        {
            var holder = Object.Find("UIBGSound") ?? new SceneObject(World, "UIBGSound", Object);
            if (holder.Get<SoundSource>() is { } known)
                return known;
            var source = holder.Add<SoundSource>();
            (source.Clip, source.Loops) = (World.Content.Sounds.Find(MenuMusic), true);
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

    /// <summary>Takes the place of an earlier fade.</summary>
    /// <param name="seconds">From silence to the full volume or back.</param>
    /// <param name="wait">Seconds before it begins.</param>
    private void FadeMusic(float volume, float seconds, float wait = 0, Action? then = null)
    {
        Stop(nameof(Fade));
        Start(nameof(Fade), Fade(UIBGSound, volume, seconds, wait, then));
    }

    private IEnumerator<Wait> Fade(SoundSource music, float volume, float seconds, float wait, Action? then)
    {
        yield return Wait.RealSeconds(wait);
        while (music.Volume != volume)
        {
            float change = World.Delta / seconds;
            music.Volume += Math.Clamp(volume - music.Volume, -change, change);
            yield return Wait.NextFrame;
        }
        then?.Invoke();
    }

    private void EndMusic()
    {
        LeaveMusic();
        UIBGSound.Volume = 1;
    }

    /// <summary>The next time, the piece goes on with the bar in which it was left.</summary>
    private void LeaveMusic()
    {
        var music = UIBGSound;
        if (music is { Clip: { BeatSeconds: > 0 } clip, Played: > 0 })
        {
            if (music.From + music.Played > clip.Seconds - LastSeconds)
                _mapMusic = clip.Name == TravelMusic ? MenuMusic : TravelMusic;
            float bar = clip.BeatSeconds * BarBeats;
            _places[clip] = music.From = music.Place > clip.Seconds - LastSeconds ? 0 : MathF.Floor(music.Place / bar) * bar;
        }
        music.Stop();
    }
}
