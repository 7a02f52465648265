using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>Shows and times the two overlays of the cloud: the one that blocks all input, and the small sign that blocks nothing.</summary>
internal sealed class SyncOverlay : Singleton<SyncOverlay>
{
    private const float TouchDelay = 1;
    private const float IconSeconds = 30;

    private bool _isShown;

    public static bool IsShown => Only<SyncOverlay>.Instance?._isShown == true;

    private SceneObject? Cover { get => field.Live(); set; }

    private SceneObject? Icon { get => field.Live(); set; }

    public static void HideIcon() => Only<SyncOverlay>.Instance?.Icon?.Destroy();

    /// <param name="seconds">The real time after which it closes by itself; null keeps it open.</param>
    public void Show(float? seconds)
    {
        HideIcon();
        _isShown = true;
        Cover ??= World.Spawn("Screens/CommonSync", GameUIController.instance.UICanvas);
        InputController.instance.DisableInput();
        InputController.SetLoading(this, true);
        InputController.instance.DisableAllowTouch();
        Stop(nameof(Hide));
        if (seconds is { } limit)
            Start(nameof(Hide), After(limit, Hide));
    }

    public void Hide()
    {
        Stop(nameof(Hide));
        _isShown = false;
        Cover?.Destroy();
        Cover = null;
        InputController.SetLoading(this, false);
        InputController.instance.EnableInput();
        InputController.instance.EnableAllowTouch(TouchDelay);
    }

    public void ShowIcon()
    {
        if (_isShown)
            return;
        Icon ??= World.Spawn("Screens/Facebook-Sync", GameUIController.instance.UICanvas);
        Stop(nameof(HideIcon));
        Start(nameof(HideIcon), After(IconSeconds, HideIcon));
    }

    private static IEnumerator<Wait> After(float seconds, Action action)
    {
        yield return Wait.RealSeconds(seconds);
        action();
    }
}
