using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Ads.Network;

/// <summary>Notices when the window loses the focus offline and regains it online.</summary>
internal sealed class Reconnection
{
    private bool _leftOffline;

    /// <param name="delay">Seconds from the return until the network is checked.</param>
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
