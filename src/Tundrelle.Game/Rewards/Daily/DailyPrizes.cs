using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Rewards.Daily;

/// <summary>One of the rewards that a daily box may hold.</summary>
/// <param name="Id">The daily bonus's own number for it, which is not a power id.</param>
/// <param name="Weight">Its share of the draw.</param>
public sealed record DailyPrize(int Id, int Weight, RewardDetails Reward);

/// <summary>The table of the daily bonus.</summary>
public static class DailyPrizes
{
    public static readonly IReadOnlyList<DailyPrize> All =
    [
        new(1, 10, new(GameRewardType.InfiniteLife, 1)),
        new(7, 11, new(GameRewardType.PlusOne, 1)),
        new(4, 14, new(GameRewardType.hammer, 2)),
        new(9, 5, new(GameRewardType.FillTray, 1)),
        new(8, 8, new(GameRewardType.PlusPower, 1)),
        new(3, 20, new(GameRewardType.Rainbow, 1)),
        new(5, 10, new(GameRewardType.BombPlus, 1)),
        new(2, 17, new(GameRewardType.Rocket, 1)),
        new(6, 5, new(GameRewardType.BombStripe, 1)),
        new(11, 8, new(GameRewardType.CookieKid, 1)),
    ];

    /// <summary>Each reward that the player has unlocked, as often as its weight says.</summary>
    public static List<DailyPrize> Lots()
        => [.. All.Where(static prize => PowerFlags.Allows(prize.Reward.Id)).SelectMany(static prize => Enumerable.Repeat(prize, prize.Weight))];
}
