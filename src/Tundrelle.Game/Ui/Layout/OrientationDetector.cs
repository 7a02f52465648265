namespace Tundrelle.Game.Ui.Layout;

/// <summary>
/// Says whether the screens are laid out upright or wide, and tells everybody when that changes. The window's shape decides;
/// while the layout is locked, a window of the other shape shows it between bars.
/// </summary>
public sealed class OrientationDetector : Singleton<OrientationDetector>
{
    private const float Frequency = 0.2f;

    private bool _isAway;

    private event Action<ScreenOrientation>? Changed;

    private event Action<bool>? LeftOrBack;

    public static event Action<ScreenOrientation> OnOrientationChanged
    {
        add => instance.Changed += value;
        remove => instance.Changed -= value;
    }

    /// <summary>The player went away (true) or is back (false).</summary>
    public static event Action<bool> OnAppPauseResumeHandle
    {
        add => instance.LeftOrBack += value;
        remove => instance.LeftOrBack -= value;
    }

    public ScreenOrientation currentOrientation { get; private set; }

    public bool isOrientationLocked { get; private set; }

    /// <summary>Only a forced unlocking ends it.</summary>
    public bool isHardLocked { get; private set; }

    private ScreenOrientation Wanted
        => World.View.WindowSize.X > World.View.WindowSize.Y ? ScreenOrientation.LandscapeLeft : ScreenOrientation.Portrait;

    /// <summary>Keeps the present layout. The input gate does this while it is shut.</summary>
    /// <param name="doHardLock">Also against later soft unlockings.</param>
    public void LockOrientation(bool doHardLock)
    {
        isHardLocked |= doHardLock;
        isOrientationLocked = true;
    }

    /// <summary>Lets the layout follow the window again, at the next look at it.</summary>
    /// <param name="doForceUnlock">Ends a hard lock too.</param>
    public void UnlockOrientation(bool doForceUnlock)
    {
        isHardLocked &= !doForceUnlock;
        isOrientationLocked = isHardLocked;
    }

    /// <summary>Announces the orientation anew, so that a screen that has just opened lays itself out.</summary>
    public IEnumerator<Wait> callOrientationChangedEvent(float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (!isOrientationLocked)
            Follow();
        Changed?.Invoke(currentOrientation);
    }

    protected override void OnEnable()
    {
        Follow();
        World.FocusChanged += ReportFocus;
        Later(Frequency, CheckOrientation, Frequency);
    }

    protected override void OnDisable()
    {
        World.FocusChanged -= ReportFocus;
        CancelCalls();
    }

    private void CheckOrientation()
    {
        if (isOrientationLocked || Wanted == currentOrientation)
            return;
        Follow();
        Changed?.Invoke(currentOrientation);
    }

    /// <summary>The view turns in the same moment in which the screens hear of it.</summary>
    private void Follow()
    {
        currentOrientation = Wanted;
        World.View.StaysWide = currentOrientation == ScreenOrientation.LandscapeLeft;
    }

    private void ReportFocus(bool hasFocus)
    {
        if (_isAway == !hasFocus)
            return;
        _isAway = !hasFocus;
        LeftOrBack?.Invoke(_isAway);
    }
}
