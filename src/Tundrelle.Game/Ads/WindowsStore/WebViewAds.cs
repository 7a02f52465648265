using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.WindowsStore;

/// <summary>Follows the states that a web view reports, and shows its rewarded video.</summary>
public sealed class WebViewAds(IWebView view)
{
    public const string htmlFileURL = "ms-appx-web:///Assets/index.html";

    /// <summary>A shown ad has ended; tells whether it was watched to the end.</summary>
    public event Action<bool>? Finished;

    public bool isAdsReady { get; private set; }

    public bool IsVideoAdsRunning { get; private set; }

    public bool isVideoCompleted { get; private set; }

    public IronPelStatus lastStatus { get; private set; }

    public void Init() => view.Load(htmlFileURL, WebViewScriptNotify);

    /// <returns>False when no ad is ready; <see cref="Finished"/> does not follow then.</returns>
    public bool ShowAds()
    {
        FirebaseController.Instance.LogCrashlyticsLogs($"ShowAds : {isAdsReady}");
        if (!isAdsReady || IsVideoAdsRunning)
            return false;
        (IsVideoAdsRunning, isVideoCompleted) = (true, false);
        view.ShowAd();
        return true;
    }

    /// <param name="eventName">A state's exact name or its number; anything else counts as <see cref="IronPelStatus.NONE"/>.</param>
    public void WebViewScriptNotify(string eventName)
    {
        lastStatus = Array.Find(Enum.GetValues<IronPelStatus>(), status => eventName == status.ToString() || eventName == status.ToString("D"));
        bool isError = lastStatus is IronPelStatus.INIT_ERROR or IronPelStatus.NO_CAMPAIGNS or IronPelStatus.AD_BLOCK;
        if (isError || lastStatus is IronPelStatus.READY or IronPelStatus.COMPLETION)
            isAdsReady = lastStatus == IronPelStatus.READY;
        isVideoCompleted |= lastStatus == IronPelStatus.COMPLETION;
        FirebaseController.Instance.LogCrashlyticsLogs($"Notify : {lastStatus}");
        if (!IsVideoAdsRunning || !(isError || lastStatus == IronPelStatus.CLOSE))
            return;
        IsVideoAdsRunning = false;
        Finished?.Invoke(isVideoCompleted);
    }
}
