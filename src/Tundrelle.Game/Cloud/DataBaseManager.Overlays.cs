using Tundrelle.Game.Cloud.Sync;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    private bool _allowTouch = true;

    /// <summary>How many requests hold the sync overlay open.</summary>
    private int _countedRequests;

    /// <summary>Whether the board takes touches. Cleared by the sync overlay and while something is being brought to the board.</summary>
    public static bool allowTouch => instance._allowTouch;

    public static void EnableAllowTouch() => instance._allowTouch = true;

    public static void DisableAllowTouch()
    {
        SyncOverlay.CancelTouchRelease();
        instance._allowTouch = false;
    }

    /// <summary>Shows the sync overlay in front of everything and blocks all input.</summary>
    /// <param name="ShouldCallDisableLoading">The overlay closes by itself after <paramref name="delay"/> seconds; a new call restarts them.</param>
    public void EnableCommonSync(bool ShouldCallDisableLoading, float delay) => SyncOverlay.instance.Show(ShouldCallDisableLoading ? delay : null);

    /// <summary>Closes the sync overlay and opens the input gate; the board takes touches again a second later.</summary>
    /// <param name="DisableForcefully">Also while requests still hold the overlay open.</param>
    public void DisableCommonSync(bool DisableForcefully)
    {
        if (SyncOverlay.IsShown && (DisableForcefully || _countedRequests == 0))
            SyncOverlay.instance.Hide();
    }

    /// <summary>Shows a small sign that blocks nothing, until a sync ends or for 30 seconds. The sync overlay takes its place.</summary>
    public void EnableSyncIcon() => SyncOverlay.instance.ShowIcon();

    /// <returns>What to call when the request has ended.</returns>
    private Action CountRequest()
    {
        _countedRequests++;
        return () =>
        {
            _countedRequests--;
            DisableCommonSync(DisableForcefully: false);
        };
    }
}
