namespace Tundrelle.Game.Ads.Network;

public enum AdKind
{
    Rewarded,
    Interstitial,
    Banner,
    AppOpen,
}

public sealed record AdError(string Domain, int Code, string Message)
{
    public const int NetworkError = 2;
    public const int NoFill = 3;

    public bool IsAdBlocker => Message.Contains("JavascriptEngine", StringComparison.Ordinal);
}

/// <summary>The port to an advertising network. Every callback comes on the world's thread and never inside its call.</summary>
public interface IAdNetwork
{
    void Initialize(Action done);

    void SetConsent(bool personalised);

    /// <param name="done">Gets an ad or an error.</param>
    void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done);
}

/// <summary>A loaded ad. A full-screen one shows once and ends with <see cref="Closed"/> or <see cref="FailedToShow"/>.</summary>
public interface IAd : IDisposable
{
    event Action Opened;

    /// <summary>The video was watched to its end. It may come shortly after <see cref="Closed"/>.</summary>
    event Action Rewarded;

    event Action Closed;

    event Action<AdError> FailedToShow;

    string ResponseId { get; }

    /// <summary>The name of the source that supplied the ad.</summary>
    string Adapter { get; }

    /// <summary>A banner's height in canvas units; 0 for a full-screen ad.</summary>
    float Height { get; }

    void Show();

    /// <summary>Hides a banner until the next <see cref="Show"/>; closes a full-screen ad.</summary>
    void Hide();
}
