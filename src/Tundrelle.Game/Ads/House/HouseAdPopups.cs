using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House;

/// <summary>Opens the catalogue on the map: after the game's last level, and once a session after a win that the player closes.</summary>
public sealed class HouseAdPopups
{
    private const float AfterLevelDelay = 1;

    private bool _isFromLevelComplete;
    private bool _isFromLastLevel;

    /// <summary>This session has not had its popup yet.</summary>
    public bool SessionReset_spotad { get; set; } = true;

    public void OnWindow(bool isOpened, string name)
    {
        if (isOpened && name == nameof(LevelComplete))
        {
            _isFromLevelComplete = true;
            _isFromLastLevel = !NowPlaying.IsThemeEpisode && UserProfile.CurrentLevel == UserProfile.TotalLevels;
        }
    }

    /// <summary>A player who declines a refill of lives is spared this session's popup.</summary>
    public void OnRefillDeclined()
    {
        if (!NowPlaying.IsThemeEpisode && UserProfile.instance?.isInternetAvailable() == true)
            SessionReset_spotad = false;
    }

    public void QueueOnMap()
    {
        bool wantsNextLevel = EpisodeScreenManager.EpisodeData._callBoostScreen;
        if (_isFromLastLevel)
            Queue(PopupPriority.RuntimeCondition);
        else if (_isFromLevelComplete && !wantsNextLevel && SessionReset_spotad && !NowPlaying.IsThemeEpisode)
            SpotAdController.instance.Later(AfterLevelDelay, QueueIfLoaded);
        _isFromLevelComplete = _isFromLastLevel = false;
    }

    private static void Queue(PopupPriority priority)
    {
        if (SpotAdController.instance.IsSpotAdAvailable)
            EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window(MoreGamesWindows.Catalogue, priority));
    }

    private void QueueIfLoaded()
    {
        if (!SpotAdsManager.instance.IsBannerDownloaded || !CrossPromotionBannerManager.instance.CheckForBannerCount())
            return;
        SessionReset_spotad = false;
        Queue(PopupPriority.DailyRewards);
    }
}
