using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards.Daily;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards;

/// <summary>Hands reward popups to the map's queue.</summary>
internal static class RewardPopups
{
    /// <summary>The version from which the player went to the store for an update.</summary>
    public const string VersionKey = "Game_Version_Name";

    public static void QueueDailyBonus()
        => EpisodeScreenManager.QueueIfDue(DailyRewards.WindowName, PopupPriority.DailyRewards, static () => MegaBonusManager.instance.ShowDailyBonus);

    /// <summary>Coins for a player whose preferences name an earlier version.</summary>
    public static void QueueUpdateCoins()
    {
        var preferences = World.Current.Preferences;
        if (!preferences.Has(VersionKey))
            return;
        if (preferences.GetString(VersionKey) == UserProfile.instance?.AppVersion)
        {
            preferences.Delete(VersionKey);
            return;
        }
        EpisodeScreenManager.AddDetailsInPopupList(new(RewardsCommonPopup.WindowName, PopupPriority.RuntimeCondition, () =>
        {
            preferences.Delete(VersionKey);
            return RewardsCommonPopup.Open()?.StartRewardsAnimationForEpisode(GameRewardType.Coin, EpisodeScreen.instance?.coinsImage);
        }));
    }
}
