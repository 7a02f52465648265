using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>How many requests hold the sync overlay open.</summary>
    private int _countedRequests;

    [Dormant("the input gate holds it")]
    public static bool allowTouch => InputController.allowTouch;

    [Dormant("the input gate does it")]
    public static void EnableAllowTouch() => InputController.instance.EnableAllowTouch();

    [Dormant("the input gate does it")]
    public static void DisableAllowTouch() => InputController.instance.DisableAllowTouch();

    /// <summary>Shows the sync overlay in front of everything and blocks all input.</summary>
    /// <param name="ShouldCallDisableLoading">The overlay closes by itself after <paramref name="delay"/> seconds; a new call restarts them.</param>
    public void EnableCommonSync(bool ShouldCallDisableLoading, float delay) => SyncOverlay.instance.Show(ShouldCallDisableLoading ? delay : null);

    /// <summary>Closes the sync overlay and opens the input gate; the board takes touches again a second later.</summary>
    /// <param name="DisableForcefully">Even while requests still hold the overlay open.</param>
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
