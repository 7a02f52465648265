namespace Tundrelle.Game.Ui.Layout;

/// <summary>
/// Chooses the portrait or landscape layout from the window's shape and reports changes.
/// While the orientation is locked, a window of the other shape is letterboxed.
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

    /// <summary>The window lost (true) or regained (false) the focus.</summary>
    public static event Action<bool> OnAppPauseResumeHandle
    {
        add => instance.LeftOrBack += value;
        remove => instance.LeftOrBack -= value;
    }

    public ScreenOrientation currentOrientation { get; private set; }

    public bool isOrientationLocked { get; private set; }

    /// <summary>A hard lock ends only with a forced unlock.</summary>
    public bool isHardLocked { get; private set; }

    private ScreenOrientation Wanted
        => World.View.WindowSize.X > World.View.WindowSize.Y ? ScreenOrientation.LandscapeLeft : ScreenOrientation.Portrait;

    /// <summary>Keeps the current orientation. The input gate does this while it is closed.</summary>
    /// <param name="doHardLock">Makes later unforced unlocks have no effect.</param>
    public void LockOrientation(bool doHardLock)
    {
        isHardLocked |= doHardLock;
        isOrientationLocked = true;
    }

    /// <summary>Lets the orientation follow the window again, from the next check on.</summary>
    /// <param name="doForceUnlock">Ends a hard lock too.</param>
    public void UnlockOrientation(bool doForceUnlock)
    {
        isHardLocked &= !doForceUnlock;
        isOrientationLocked = isHardLocked;
    }

    /// <summary>Raises the orientation event again, so that a newly opened screen lays itself out.</summary>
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

    /// <summary>Changes the view together with the reported orientation, so that both always agree.</summary>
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
