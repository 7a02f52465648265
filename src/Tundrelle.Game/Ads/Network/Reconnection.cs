using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Ads.Network;

/// <summary>Notices that the window lost the focus while offline and has it back with a network.</summary>
internal sealed class Reconnection
{
    private bool _leftOffline;

    /// <param name="delay">Seconds from the return to the look at the network.</param>
    public static void Watch(Component host, float delay, Action reconnected)
    {
        var watch = new Reconnection();
        OrientationDetector.OnAppPauseResumeHandle += isPaused =>
        {
            if (!GDPRController.instance.IsConsentTaken)
                return;
            host.CancelCalls(nameof(Reconnection));
            if (isPaused)
                watch._leftOffline |= !AdClient.IsOnline;
            else
                host.Later(delay, () => watch.Check(reconnected), name: nameof(Reconnection));
        };
    }

    private void Check(Action reconnected)
    {
        if (!_leftOffline || !AdClient.IsOnline)
            return;
        _leftOffline = false;
        reconnected();
    }
}
