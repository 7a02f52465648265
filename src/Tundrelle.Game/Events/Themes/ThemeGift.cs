using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Themes;

/// <summary>The gift box that stands on one level of the theme's episode, and is won by reaching it.</summary>
internal static class ThemeGift
{
    public const int themeRewardLevel = 15;

    private const string Marker = "LevelGiftBox_ThemeReward";
    private const float ScrollSeconds = 0.5f;
    private const float RestSeconds = 1;

    public static IReadOnlyList<RewardDetails> themeRewards =>
        [new(GameRewardType.hammer, 1), new(GameRewardType.PlusOne, 1), new(GameRewardType.BombPlus, 1), new(GameRewardType.InfiniteLife, 2)];

    public static GiftLook Look => GiftLook.Purple;

    public static string ClaimKey => $"ThemeRewardsClaimed_{UserProfile.CurrentTheme}";

    private static bool IsReached => UserProfile.Theme_lastUnlokedLevel >= themeRewardLevel;

    private static bool IsDue => NowPlaying.IsThemeEpisode && IsReached && World.Current.Preferences.GetInt(ClaimKey) == 0;

    /// <summary>The box falls when the player first sees the map. From then on the preference exists.</summary>
    private static bool IsFallDue => NowPlaying.IsThemeEpisode && !IsReached && !World.Current.Preferences.Has(ClaimKey);

    private static SpecialMap? Map => NowPlaying.IsThemeEpisode ? EpisodeScreenManager.instance?.SpecialMap : null;

    /// <summary>Queues the fall of the box, or the popup that opens it.</summary>
    public static void QueueDue()
    {
        if (IsFallDue)
            EpisodeScreenManager.AddDetailsInPopupList(new(nameof(SetLevelGiftboxesTheme), PopupPriority.RuntimeCondition, Drop));
        EpisodeScreenManager.QueueIfDue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition, static () => IsDue);
    }

    /// <summary>Puts the box on the theme's map until its level is reached.</summary>
    public static void SetLevelGiftboxesTheme()
    {
        if (Map is not { } map)
            return;
        map.markers.Find(MarkerName)?.Destroy();
        if (!IsReached && !IsFallDue)
            Place(map);
    }

    private static string MarkerName => $"{Marker}-{themeRewardLevel}";

    private static SceneObject Place(SpecialMap map)
    {
        var box = map.World.Spawn(StackManager.Folder + Marker, map.markers);
        box.Name = MarkerName;
        box.LocalPosition = new Vector3(map.View.PlaceOf(themeRewardLevel) + GiftBox.OnLevelButton, 0);
        return box;
    }

    private static IEnumerator<Wait> Drop()
    {
        if (Map is not { } map || !IsFallDue)
            yield break;
        map.World.Preferences.SetInt(ClaimKey, 0);
        InputController.instance.DisableInput();
        try
        {
            map.View.ShowLevel(themeRewardLevel, ScrollSeconds);
            yield return Wait.Seconds(ScrollSeconds);
            var box = Place(map);
            GiftBox.Drop(box, Ease.Linear, box.Get<LevelGiftButtonTheme>()!.OnFallDownComplete);
            yield return Wait.Seconds(GiftBox.FallSeconds + RestSeconds);
            map.View.ShowLevel(UserProfile.Theme_lastUnlokedLevel, ScrollSeconds);
            yield return Wait.Seconds(ScrollSeconds);
        }
        finally
        {
            InputController.instance.EnableInput();
        }
    }
}
