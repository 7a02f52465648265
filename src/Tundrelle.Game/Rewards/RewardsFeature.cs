using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards.Daily;
using Tundrelle.Game.Rewards.Gifts;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards;

/// <summary>Adds the daily bonus, the mega bonus and the level gift event to the game.</summary>
internal static class RewardsFeature
{
    public static void AddTo(World world)
    {
        AddBonuses(world);
        AddGiftEvent(world);
        world.Shared<MapEvents>().PopupSources.Add(RewardPopups.QueueUpdateCoins);
        world.Shared<LevelEvents>().ShowFreeBooster ??= ShowFreeBooster;
    }

    private static void AddBonuses(World world)
    {
        var map = world.Shared<MapEvents>();

        world.Shared<MenuEvents>().PopupSources.Add(static () =>
        {
            if (MegaBonusManager.instance.ShowDailyBonus)
                StackManager.instance.SpawnUIScreen(DailyRewards.WindowName);
        });
        UserProfile.Loaded += static () => MegaBonusManager.instance.DailybonusActivated += static _ =>
        {
            if (EpisodeScreenManager.Running is not null)
                RewardPopups.QueueDailyBonus();
        };
        map.SideButtons.Add(new(MapSide.Right, "btn-bonus", "Parts/Rewards/BonusButton"));
        map.PopupSources.Add(RewardPopups.QueueDailyBonus);
    }

    private static void AddGiftEvent(World world)
    {
        var (map, level) = (world.Shared<MapEvents>(), world.Shared<LevelEvents>());
        UserProfile.Ready += static () =>
        {
            LevelGiftEventController.instance.InitLevelGiftEvent();
            FirebaseController.Instance.AddEventSource(
                static () => LevelGiftEventTimerController.instance.RemainingTime > 0 ? RunningEvents.Gift : RunningEvents.None);
        };

        DataBaseManager.instance.SyncCompleted += static () => LevelGiftEventController.instance.CheckForGiftEvent();
        DataBaseManager.instance.OnUserChanged += static isAnotherUser =>
        {
            LevelGiftEventController.instance.OnUserChanged(isAnotherUser);
            GiftMarkers.OnMapShown();
        };

        // In the step that unlocks the next level: after a later kill the player does not come back to this one.
        level.GoalsMet += static _ =>
        {
            if (NowPlaying.IsRegular && NowPlaying.Record is { LevelScore: 0 })
                LevelGiftEventController.instance.OnFirstWin(UserProfile.CurrentLevel);
        };
        level.Won += static record =>
        {
            if (NowPlaying.IsRegular)
                LevelGiftEventController.instance.CheckIfGiftLevelCompleted(record.LevelNo);
        };
        world.Shared<LevelScreenEvents>().Stakes.Add(new(StakeKind.Gift, "Parts/Rewards/GiftStake", static () => GiftStake.Box is not null));
        map.Shown += GiftMarkers.OnMapShown;
        map.PopupSources.Add(GiftMarkers.QueuePopups);
    }

    private static bool ShowFreeBooster(GameRewardType booster, IReadOnlyList<BlockManager> cells)
    {
        var popup = RewardsCommonPopup.Open();
        popup?.Start(popup.StartRewardsAnimationForGamePlay(booster, cells));
        return popup is not null;
    }
}
