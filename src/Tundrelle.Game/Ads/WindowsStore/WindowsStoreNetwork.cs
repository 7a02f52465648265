using Tundrelle.Engine.Outside;
using Tundrelle.Game.Ads.House;
using Tundrelle.Game.Ads.House.Trailers;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Ads.Playback;

namespace Tundrelle.Game.Ads.WindowsStore;

/// <summary>The Windows-store edition's source of rewarded videos: the maker's trailers while there are some, then the web view. It has no other ads.</summary>
internal sealed class WindowsStoreNetwork(World world, WebViewAds webView) : IAdNetwork
{
    private const string Name = "windows-store";

    private readonly InboxLine _line = world.Inbox.OpenLine();
    private int _responses;

    private static StaticVideoAdsController Trailers => StaticVideoAdsController.instance;

    public void Initialize(Action done)
    {
        // A web folder has no constants table, so the settings may hold the operator's values.
        foreach (string key in (string[])[StaticVideoAdsController.VersionKey, StaticVideoAdsController.DownloadLimitKey, StaticVideoAdsController.ShowLimitKey])
        {
            if (HouseAdSettings.Read(key, "") is { Length: > 0 } value)
                Trailers.SetValueFromAWS(key, value);
        }
        webView.Init();
        _line.Post(done);
    }

    public void SetConsent(bool personalised)
    {
        // Everybody sees the same ads.
    }

    public void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done) => _line.Post(() =>
    {
        if (kind == AdKind.Rewarded && (Trailers.isVideoAviableToShow() || webView.isAdsReady))
            done(new Video($"{Name}-{++_responses}", webView), null);
        else
            done(null, NoFill);
    });

    private static AdError NoFill => new(Name, AdError.NoFill, "No fill.");

    /// <summary>It chooses its source when it is shown, so that two loaded videos cannot exceed the trailers' limit.</summary>
    private sealed class Video(string responseId, WebViewAds webView) : IAd
    {
        private bool _isShowing;

        public event Action? Opened;

        public event Action? Rewarded;

        public event Action? Closed;

        public event Action<AdError>? FailedToShow;

        public string ResponseId => responseId;

        public string Adapter => Name;

        public float Height => 0;

        public void Show()
        {
            bool hasTrailer = Trailers.isVideoAviableToShow();
            if (!hasTrailer && !webView.ShowAds())
            {
                FailedToShow?.Invoke(NoFill);
                return;
            }
            _isShowing = true;
            Trailers.OnAdVideoCompleted += OnCompleted;
            Trailers.OnAdVideoFailed += OnFailed;
            webView.Finished += Finish;
            Opened?.Invoke();
            if (hasTrailer)
                Trailers.showRewardVideoForWSA();
        }

        public void Hide()
        {
            if (_isShowing)
                World.Current.FindComponent<FullScreenAd>()?.Close();
        }

        public void Dispose() => Hide();

        private void OnCompleted() => Finish(true);

        private void OnFailed() => Finish(false);

        private void Finish(bool isWatched)
        {
            _isShowing = false;
            Trailers.OnAdVideoCompleted -= OnCompleted;
            Trailers.OnAdVideoFailed -= OnFailed;
            webView.Finished -= Finish;
            if (isWatched)
                Rewarded?.Invoke();
            Closed?.Invoke();
        }
    }
}
