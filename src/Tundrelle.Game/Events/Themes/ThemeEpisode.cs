using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Themes;

/// <summary>The episode of the seasonal theme, and the treasure box at its end. Each theme's name has its own progress and box.</summary>
internal sealed class ThemeEpisode : SpecialEpisode
{
    private static readonly RewardDetails[] s_treasure =
    [
        new(GameRewardType.hammer, 1), new(GameRewardType.PlusOne, 1), new(GameRewardType.BombPlus, 1), new(GameRewardType.Rocket, 1),
        new(GameRewardType.InfiniteLife, 3), new(GameRewardType.Coin, 10),
    ];

    public override bool IsOpen => NowPlaying.IsThemeEpisode;

    public override bool IsLocked => UserProfile.lastUnlokedLevel <= UserProfile.UnlockLevelForTheme;

    public override string? EventButtons => IsLocked ? "Parts/Themes/LockedSign" : null;

    public override string Title => LocaleManager.instance.GetTextFromID(SeasonalTheme.PictureSet switch
    {
        "halloween" => "txt_themeEpisode_halloween",
        "valentine" => "txt_themeEpisode_valentine",
        _ => "txt_themeEpisode_christmas",
    });

    public override ChestState Chest => !IsCompleted ? ChestState.Locked
        : World.Current.Preferences.GetInt(ClaimKey) > 0 ? ChestState.Claimed
        : ChestState.Claimable;

    public static string CelebratedKey => $"ThemeEpisodeCompelte_{UserProfile.CurrentTheme}";

    public static string ClaimKey => $"ThemeEpisodeComplete_{UserProfile.CurrentTheme}_rewrads";

    private static bool IsCompleted => UserProfile.instance?.GetLevelData(UserProfile.TotalThemeLevles, UserProfile.CurrentTheme) is { LevelScore: > 0 };

    public override void OnChestPressed()
    {
        if (Chest == ChestState.Locked)
            EpisodeLockedReward.Open(s_treasure);
        else
            OpenTreasure();
    }

    public override void Leave() => NowPlaying.IsThemeEpisode = false;

    public override IEnumerator<Wait>? Conclude(SpecialMap map)
        => IsCompleted && World.Current.Preferences.GetInt(CelebratedKey) == 0 ? EpisodeUnlockAnimation(map) : null;

    private static IEnumerator<Wait> EpisodeUnlockAnimation(SpecialMap map)
    {
        yield return map.Start(map.OnEventComplete());
        map.World.Preferences.SetInt(CelebratedKey, 1);
        OpenTreasure();
    }

    private static void OpenTreasure()
    {
        if (UserProfile.instance?.GrantOnce(ClaimKey, s_treasure, RewardSource.Bonus) == true)
            coinCollectAnimation.OpenPaid(s_treasure);
    }
}
