using Tundrelle.Game.Ads.Playback;

namespace Tundrelle.Game.Ads.Network;

/// <summary>A full-screen ad of the <see cref="DemoNetwork"/>.</summary>
/// <param name="open">Puts it on the screen.</param>
internal sealed class DemoAd(string responseId, Func<FullScreenAd> open) : IAd
{
    private FullScreenAd? _screen;

    public event Action? Opened;

    public event Action? Rewarded;

    public event Action? Closed;

    public event Action<AdError>? FailedToShow;

    public string ResponseId => responseId;

    public string Adapter => DemoNetwork.Name;

    public float Height => 0;

    public void Show()
    {
        if (_screen is not null)
            return;
        _screen = open();
        _screen.Rewarded += () => Rewarded?.Invoke();
        _screen.Closed += fault =>
        {
            if (fault is null)
                Closed?.Invoke();
            else
                FailedToShow?.Invoke(new AdError(DemoNetwork.Name, 0, fault));
        };
        Opened?.Invoke();
    }

    public void Hide() => _screen?.Close();

    public void Dispose() => Hide();
}
