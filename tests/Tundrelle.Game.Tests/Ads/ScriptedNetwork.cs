using Tundrelle.Game.Ads.Network;

namespace Tundrelle.Game.Tests.Ads;

/// <summary>A network that records its requests and whose ads do what the test tells them.</summary>
internal sealed class ScriptedNetwork : IAdNetwork
{
    private readonly Engine.Outside.InboxLine _line = World.Current.Inbox.OpenLine();

    public sealed record Request(AdKind Kind, string Unit, string Npa, bool Consent, double Time);

    public List<Request> Requests { get; } = [];

    public bool? Consent { get; private set; }

    /// <summary>Gives the error for a request, or null to fill it.</summary>
    public Func<Request, AdError?> Refuse { get; set; } = static _ => null;

    public Ad? Shown { get; private set; }

    public void Initialize(Action done) => _line.Post(done);

    public void SetConsent(bool personalised) => Consent = personalised;

    public void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done)
    {
        Requests.Add(new(kind, unit, extras["npa"], Consent!.Value, World.Current.Time));
        var error = Refuse(Requests[^1]);
        _line.Post(() => done(error is null ? new Ad(this, unit) : null, error));
    }

    public sealed class Ad(ScriptedNetwork network, string unit) : IAd
    {
        public event Action? Opened;

        public event Action? Rewarded;

        public event Action? Closed;

        public event Action<AdError>? FailedToShow;

        public string ResponseId => unit;

        public string Adapter => "scripted";

        public float Height => 0;

        public void Show()
        {
            network.Shown = this;
            Opened?.Invoke();
        }

        public void Reward() => Rewarded?.Invoke();

        public void Hide() => Closed?.Invoke();

        public void Fail() => FailedToShow?.Invoke(new AdError("scripted", 0, "broken"));

        public void Dispose() { }
    }
}
