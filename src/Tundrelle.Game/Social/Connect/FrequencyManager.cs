using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Connect;

/// <summary>Counts the launches, and on every n-th lets the menu offer to connect.</summary>
internal sealed class FrequencyManager
{
    /// <summary>A player who presses Play within this many seconds is not bothered.</summary>
    private const float OfferDelay = 2.5f;

    private double _launchedAt;

    /// <summary>The number of this launch until the menu has had its chance to offer; null for a launch without a network.</summary>
    private int? _launch;

    public void ShowAdOnAppLuanch()
    {
        if (!GameMode.withCreator && FacebookManager.isInternetAvailable)
            (_launch, _launchedAt) = (World.Current.Preferences.AddInt("appLaunchCount"), World.Current.Time);
    }

    /// <summary>This launch's offer is dropped, not postponed, when a bonus is pending or Play was pressed.</summary>
    public void ShowFacebookPopup()
    {
        var bonus = MegaBonusManager.instance;
        bool isDropped = bonus.ShowMegaBonus || bonus.ShowDailyBonus || MainScene.isPlayButtonPressed;
        if (!isDropped && World.Current.Time < _launchedAt + OfferDelay)
            return;
        bool isDue = FirebaseController.remoteConfig.fb_popup_freq_launch is > 0 and var frequency && _launch % frequency == 0;
        _launch = null;
        if (isDue && !isDropped && FacebookLogin.IsWorthOffering)
            StackManager.instance.SpawnUIScreen("FacebookLogin");
    }
}
