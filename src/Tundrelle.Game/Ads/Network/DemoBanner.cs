using Tundrelle.Game.Ads.Playback;

namespace Tundrelle.Game.Ads.Network;

/// <summary>The banner placeholder of the <see cref="DemoNetwork"/>.</summary>
internal sealed class DemoBanner(string responseId) : IAd
{
    private SceneObject? _banner;

    public event Action? Opened;

    // A banner pays nothing and does not end by itself.
    event Action IAd.Rewarded { add { } remove { } }

    event Action IAd.Closed { add { } remove { } }

    event Action<AdError> IAd.FailedToShow { add { } remove { } }

    public string ResponseId => responseId;

    public string Adapter => DemoNetwork.Name;

    public float Height => 100;

    public void Show()
    {
        if (_banner is not null)
            return;
        _banner = AdCanvas.Spawn("Screens/Ads/DemoBanner");
        _banner.Name = nameof(DemoBanner);
        Opened?.Invoke();
    }

    public void Hide()
    {
        _banner?.Parent?.Destroy();
        _banner = null;
    }

    public void Dispose() => Hide();
}
