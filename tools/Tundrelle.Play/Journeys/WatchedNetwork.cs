using Tundrelle.Game.Ads.Network;

namespace Tundrelle.Play.Journeys;

/// <summary>Stands between the game and its ad network, and reports what the game does with it.</summary>
internal sealed class WatchedNetwork(IAdNetwork network) : IAdNetwork
{
    /// <summary>Raised for every call of the network.</summary>
    public event Action? Contacted;

    public event Action? Started;

    public event Action<AdKind>? Shown;

    /// <summary>A full-screen advert was closed.</summary>
    public event Action<AdKind>? Closed;

    public void Initialize(Action done)
    {
        Contacted?.Invoke();
        network.Initialize(done + Started);
    }

    public void SetConsent(bool personalised)
    {
        Contacted?.Invoke();
        network.SetConsent(personalised);
    }

    public void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done)
    {
        Contacted?.Invoke();
        network.Load(kind, unit, extras, (ad, error) =>
        {
            ad?.Opened += () => Shown?.Invoke(kind);
            ad?.Closed += () => Closed?.Invoke(kind);
            done(ad, error);
        });
    }
}
