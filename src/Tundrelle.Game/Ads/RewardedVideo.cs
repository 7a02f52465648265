using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads;

/// <summary>How a screen offers a rewarded video. The screen pays the reward; only the one that started a video hears its outcome.</summary>
public static class RewardedVideo
{
    /// <summary>A video is on the screen, or its outcome is pending.</summary>
    public static bool IsPlaying => AdMobController.instance.isAdClicked;

    public static bool IsAvailable(AdPlacement placement) => AdMobController.instance.IsAdAvailable(placement);

    /// <summary>Shows a video. Exactly one callback follows, while the input gate is still closed, unless the host is destroyed by then.</summary>
    /// <param name="completed">The video was watched to its end.</param>
    /// <param name="failed">It was closed early or could not be shown.</param>
    /// <param name="isCounted">The outcome goes into the cloud's ad statistics: for rescue offers, lives and boosters.</param>
    /// <returns>False when no video is available; no callback follows then.</returns>
    public static bool Show(Component host, AdPlacement placement, Action completed, Action? failed = null, bool isCounted = false)
    {
        var service = AdMobController.instance;
        if (!service.IsAdAvailable(placement) || !service.ShowRewardedVideo(placement))
            return false;
        service.OnAdVideoCompleted += OnCompleted;
        service.OnAdVideoFailed += OnFailed;
        return true;

        void OnCompleted() => Finish(AdResponse.Completed, completed);

        void OnFailed() => Finish(AdResponse.Failed, failed);

        void Finish(AdResponse outcome, Action? callback)
        {
            service.OnAdVideoCompleted -= OnCompleted;
            service.OnAdVideoFailed -= OnFailed;
            if (isCounted)
                DataBaseManager.instance.UpdateAdViewData(outcome, service.GetAvgAdsPerSession());
            if (!host.IsDestroyed)
                callback?.Invoke();
        }
    }

    /// <summary>Like <see cref="Show"/>, but tells the player in a message when there is no video or no connection.</summary>
    public static bool ShowOrExplain(Component host, AdPlacement placement, Action completed, Action? failed = null, bool isCounted = false)
    {
        if (Show(host, placement, completed, failed, isCounted))
            return true;
        StackManager.instance.ShowMessage("txt_note", AdClient.IsOnline ? "txt_notVideoMsg" : "msg_internet");
        return false;
    }
}
