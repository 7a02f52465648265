using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.LevelStart.Boosters;

/// <summary>The video for a random free booster, once per visit. The level starts when it has been watched to the end.</summary>
public sealed class BoosterVideo : Component
{
    private const string HelpShownKey = "shownWatchVideoHelp";
    private const float HelpDelay = 0.5f;

    private BoosterPanel _panel = null!;
    private bool _isBossLevel;

    public SceneObject btnVideo { get; set; } = null!;

    /// <summary>Dims all but the button and points at it, the first time that it shows.</summary>
    public SceneObject watchVideoHelp { get; set; } = null!;

    /// <summary>Shows the button if a video is available.</summary>
    public void Offer(BoosterPanel panel, bool isBossLevel)
    {
        (_panel, _isBossLevel) = (panel, isBossLevel);
        btnVideo.Active = RewardedVideo.IsAvailable(AdPlacement.BoostScreen);
        if (!btnVideo.Active)
            return;
        UserProfile.instance?.haveUnlockPowerInBoost = true;
        if (World.Preferences.GetInt(HelpShownKey) != 0 || NowPlaying.IsTournament)
            return;
        World.Preferences.SetInt(HelpShownKey, 1);
        Later(HelpDelay, () => watchVideoHelp.Active = btnVideo.Active);
    }

    [Bound]
    public void OnVideoButtonPressed() => GameUIController.instance.AnswerTap(this, ShowVideoAd);

    [Bound]
    public void OnBlackBGPressed()
    {
        GameUIController.instance.OnButtonTap(null);
        watchVideoHelp.Active = false;
    }

    private void ShowVideoAd()
    {
        btnVideo.Active = watchVideoHelp.Active = false;
        RewardedVideo.ShowOrExplain(this, AdPlacement.BoostScreen, OnVideoCompleted, isCounted: true);
    }

    private void OnVideoCompleted()
    {
        UserProfile.instance?.UpdateFreePowersInLevel(1, ignoreCondition: false);
        _panel.SetPowers(_isBossLevel);
        UserProfile.ReportAccuracy(UserProperty.ACC_RevGenPowerCount, World.Preferences.AddInt(StoredKeys.RevenueGeneratedPowerCount));
        UserProfile.CallTestToast(StoredKeys.RevenueGeneratedPowerCount);
        _panel.StartGameWithDelay();
    }
}
