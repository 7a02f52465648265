using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Themes;

/// <summary>The gift box that stands on one level of the theme's episode, and is won by reaching it.</summary>
internal static class ThemeGift
{
    public const int themeRewardLevel = 15;

    private const string Marker = "LevelGiftBox_ThemeReward";

    /// <summary>From the middle of the level's button to the box.</summary>
    private static readonly Vector2 s_offset = new(0, 84);

    public static IReadOnlyList<RewardDetails> themeRewards =>
        [new(GameRewardType.hammer, 1), new(GameRewardType.PlusOne, 1), new(GameRewardType.BombPlus, 1), new(GameRewardType.InfiniteLife, 2)];

    public static GiftLook Look => GiftLook.Purple;

    public static string ClaimKey => $"ThemeRewardsClaimed_{UserProfile.CurrentTheme}";

    private static bool IsReached => UserProfile.Theme_lastUnlokedLevel >= themeRewardLevel;

    private static bool IsDue => UserProfile.IsSpecialEpisodeOpen && IsReached && World.Current.Preferences.GetInt(ClaimKey) == 0;

    public static void QueueWinner() => EpisodeScreenManager.QueueIfDue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition, static () => IsDue);

    /// <summary>Puts the box on the theme's map until its level is reached.</summary>
    public static void SetLevelGiftboxesTheme()
    {
        if (!UserProfile.IsSpecialEpisodeOpen || EpisodeScreenManager.instance?.SpecialMap is not { } map)
            return;
        string name = $"{Marker}-{themeRewardLevel}";
        map.markers.Find(name)?.Destroy();
        if (IsReached)
            return;
        var box = map.World.Spawn(StackManager.Folder + Marker, map.markers);
        box.Name = name;
        box.LocalPosition = new Vector3(map.View.PlaceOf(themeRewardLevel) + s_offset, 0);
    }
}
