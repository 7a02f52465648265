using Tundrelle.Engine.Outside;
using Tundrelle.Game.Ads.Network;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>An ad network that is out of adverts at times, and whose adverts sometimes cannot be shown.</summary>
internal sealed class UnsureAdverts(IAdNetwork network, InboxLine line, Trouble trouble) : IAdNetwork
{
    private static readonly AdError s_error = new("soak", AdError.NetworkError, "The network is down.");

    public void Initialize(Action done) => network.Initialize(done);

    public void SetConsent(bool personalised) => network.SetConsent(personalised);

    public void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done)
    {
        if (trouble.Hits(Port.Adverts))
            line.Post(() => done(null, s_error));
        else
            network.Load(kind, unit, extras, (ad, error) => done(ad is null || kind == AdKind.Banner ? ad : new UnsureAd(ad, line, trouble), error));
    }

    private sealed class UnsureAd(IAd ad, InboxLine line, Trouble trouble) : IAd
    {
        private Action<AdError>? _failed;

        public event Action Opened { add => ad.Opened += value; remove => ad.Opened -= value; }

        public event Action Rewarded { add => ad.Rewarded += value; remove => ad.Rewarded -= value; }

        public event Action Closed { add => ad.Closed += value; remove => ad.Closed -= value; }

        public event Action<AdError> FailedToShow
        {
            add
            {
                ad.FailedToShow += value;
                _failed += value;
            }
            remove
            {
                ad.FailedToShow -= value;
                _failed -= value;
            }
        }

        public string ResponseId => ad.ResponseId;

        public string Adapter => ad.Adapter;

        public float Height => ad.Height;

        public void Show()
        {
            if (trouble.Hits(Port.Adverts))
                line.Post(() => _failed?.Invoke(s_error));
            else
                ad.Show();
        }

        public void Hide() => ad.Hide();

        public void Dispose() => ad.Dispose();
    }
}
