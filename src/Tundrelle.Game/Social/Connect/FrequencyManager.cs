using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Connect;

/// <summary>Counts the launches, and on every n-th lets the menu offer to connect.</summary>
internal sealed class FrequencyManager
{
    private bool _isFacebookAppLunch;

    /// <summary>Only the first call of a run counts. An offer that a pending bonus or the play button forestalls is not made up for.</summary>
    public void ShowAdOnAppLuanch()
    {
        if (_isFacebookAppLunch)
            return;
        _isFacebookAppLunch = true;
        if (!FacebookManager.isInternetAvailable)
            return;
        int count = World.Current.Preferences.AddInt("appLaunchCount");
        if (FirebaseController.remoteConfig.fb_popup_freq_launch is > 0 and var frequency && count % frequency == 0)
            ShowFacebookPopup();
    }

    private static void ShowFacebookPopup()
    {
        var bonus = MegaBonusManager.instance;
        if (FacebookLogin.IsWorthOffering && !bonus.ShowMegaBonus && !bonus.ShowDailyBonus && !MainScene.isPlayButtonPressed)
            StackManager.instance.SpawnUIScreen("FacebookLogin");
    }
}
