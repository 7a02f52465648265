using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Ads.Playback;

/// <summary>
/// The top node of a full-screen advert. It lies above the window stack, so the window that asked for it stays the top one.
/// While it shows, the game is muted, its time stands still and the input gate is closed, so the ad's tweens need real time.
/// </summary>
public class FullScreenAd : Component, IOwnInput, IEveryTick
{
    /// <summary>Seconds for which the gate stays closed afterwards, so that the closing click or key does not reach the game.</summary>
    private const float ClosingPause = 0.5f;

    private sealed class Shared
    {
        public FullScreenAd? Showing;
    }

    private float _timeScale;
    private SceneObject? _canvas;

    public event Action? Rewarded;

    /// <summary>Raised once: with null, or with the reason why the advert could not be shown.</summary>
    public event Action<string?>? Closed;

    public static bool IsShowing => World.Current.Shared<Shared>().Showing is not null;

    /// <summary>Shows a template whose top node has this component, in place of an advert that is showing. It outlives a scene change.</summary>
    public static T Open<T>([NamesContent(ContentKind.Template)] string template) where T : FullScreenAd
    {
        var world = World.Current;
        var shared = world.Shared<Shared>();
        shared.Showing?.Close();
        var ad = AdCanvas.Spawn(template).Get<T>()!;
        (shared.Showing, ad._canvas, ad._timeScale, world.TimeScale) = (ad, ad.Object.Parent, world.TimeScale, 0);
        InputController.instance.DisableInput();
        AudioManager.StopSoundWhenPlayVideo(false);
        return ad;
    }

    [Bound]
    public void Close() => End(null);

    public virtual void Tick()
    {
        if (_canvas is null)
            return;
        if (InputController.canInput)
            InputController.instance.DisableInput();
        if (World.Input.WasPressed(Key.Escape))
            OnBackKey();
    }

    protected virtual void OnBackKey() => Close();

    protected void Reward() => Rewarded?.Invoke();

    protected void Fail(string reason) => End(reason);

    private void End(string? fault)
    {
        if (_canvas is not { } canvas)
            return;
        (_canvas, World.Shared<Shared>().Showing, World.TimeScale) = (null, null, _timeScale);
        AudioManager.StopSoundWhenPlayVideo(true);
        InputController.instance.DisableInputForDelay(ClosingPause);
        canvas.Destroy();
        Closed?.Invoke(fault);
    }
}
