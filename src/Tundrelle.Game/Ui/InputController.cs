using Tundrelle.Engine.Input;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Ui;

/// <summary>
/// The input gate. The last call wins, and timed closings run in real time. While the gate is closed no button
/// can be clicked and the orientation is locked.
/// </summary>
public sealed class InputController : Singleton<InputController>, IEveryTick
{
    private sealed class Shared
    {
        public bool CanInput = true;
        public bool AllowTouch = true;
        public readonly HashSet<object> LoadingScreens = [];
    }

    private readonly HashSet<object> _backKeyHolders = [];

    private event Action<bool>? BackPressed;

    /// <summary>True while the gate is open and no loading screen shows. Every button handler checks this first.</summary>
    public static bool canInput => State.CanInput && !isLoading;

    /// <summary>A loading screen is showing; blocks input even when the gate is open.</summary>
    public static bool isLoading => State.LoadingScreens.Count > 0;

    /// <summary>Whether the board takes touches. The sync overlay prevents it, and so does whatever is on its way to the board.</summary>
    public static bool allowTouch => State.AllowTouch;

    /// <summary>A story, help or a form is on the screen: the back key does nothing. Clearing it ends nobody else's hold.</summary>
    public bool isHelpOn { get => _backKeyHolders.Count > 0; set => HoldBackKey(this, value); }

    /// <summary>The back key was accepted; the argument is always false.</summary>
    public static event Action<bool> OnBackButtonPressedEvent
    {
        add => instance.BackPressed += value;
        remove => instance.BackPressed -= value;
    }

    private static Shared State => World.Current.Shared<Shared>();

    /// <summary>Each loading screen tells when it appears and leaves. Input is blocked until the last one has left.</summary>
    public static void SetLoading(object screen, bool isShown) => _ = isShown ? State.LoadingScreens.Add(screen) : State.LoadingScreens.Remove(screen);

    /// <summary>Keeps the back key from the windows, or gives it back. It works again when the last owner has done so.</summary>
    public void HoldBackKey(object owner, bool isHeld) => _ = isHeld ? _backKeyHolders.Add(owner) : _backKeyHolders.Remove(owner);

    public void EnableInput()
    {
        Stop(nameof(EnableInputAfterDelay));
        State.CanInput = true;
        OrientationDetector.instance.UnlockOrientation(false);
    }

    public void DisableInput()
    {
        Stop(nameof(EnableInputAfterDelay));
        State.CanInput = false;
        OrientationDetector.instance.LockOrientation(false);
    }

    public void DisableInputForDelay(float seconds)
    {
        DisableInput();
        Start(nameof(EnableInputAfterDelay), EnableInputAfterDelay(seconds));
    }

    /// <param name="delay">Seconds of real time. <see cref="DisableAllowTouch"/> ends the wait.</param>
    public void EnableAllowTouch(float delay = 0)
    {
        Stop(nameof(EnableTouchAfterDelay));
        Start(nameof(EnableTouchAfterDelay), EnableTouchAfterDelay(delay));
    }

    public void DisableAllowTouch()
    {
        Stop(nameof(EnableTouchAfterDelay));
        State.AllowTouch = false;
    }

    public void Tick()
    {
        if (World.Input.WasPressed(Key.Escape) && canInput && !isHelpOn && !PlayState.isPowerInUse && !PlayState.isHelpOnScreen)
            BackPressed?.Invoke(false);
    }

    protected override void OnEnable()
        => World.Pointer.Gate = static control => State.CanInput || GameMode.withCreator || control.Object.GetAbove<IOwnInput>() is not null;

    private static IEnumerator<Wait> EnableTouchAfterDelay(float seconds)
    {
        if (seconds > 0)
            yield return Wait.RealSeconds(seconds);
        State.AllowTouch = true;
    }

    private IEnumerator<Wait> EnableInputAfterDelay(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        EnableInput();
    }
}
