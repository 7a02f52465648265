using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public Action<IReadOnlyList<RewardDetails>, RewardSource>? Granted;
    }

    /// <summary>Raised after each <see cref="Grant"/>.</summary>
    public static event Action<IReadOnlyList<RewardDetails>, RewardSource>? Granted
    {
        add => Static.Granted += value;
        remove => Static.Granted -= value;
    }

    /// <summary>Reads items such as "Coin_50"; those of an unknown kind are skipped.</summary>
    public static List<RewardDetails> GetRewardsFromString(IEnumerable<string> rewards)
        => [.. rewards.Select(RewardDetails.Read).OfType<RewardDetails>()];

    /// <summary>Grants the rewards and sets the preference <paramref name="paidKey"/> to 1, unless it is set already.</summary>
    /// <returns>Whether they were granted now.</returns>
    public bool GrantOnce(string paidKey, IEnumerable<RewardDetails> rewards, RewardSource source = RewardSource.Gift)
    {
        if (!IsFirstTime(paidKey))
            return false;
        Grant(rewards, source);
        return true;
    }

    /// <summary>
    /// Grants coins, powers and lives. Mark the reward as paid in the same step, before any animation: all that a step saves is
    /// one transaction, so a kill neither loses nor repeats the reward.
    /// </summary>
    /// <param name="coinsShownAfter">Seconds by which coin displays wait.</param>
    public void Grant(IEnumerable<RewardDetails> rewards, RewardSource source = RewardSource.Gift, float? coinsShownAfter = null)
    {
        RewardDetails[] all = [.. rewards];
        foreach (var reward in all)
        {
            if (reward.Id == GameRewardType.Coin)
                AddCurrency(reward.Value, source == RewardSource.Purchase ? GoldType.Purchased : GoldType.Free, coinsShownAfter);
            else if (reward.Id == GameRewardType.InfiniteLife)
                InFinteLife(reward.Minutes != 0 ? reward.Minutes * TimeSpan.SecondsPerMinute : reward.Value * TimeSpan.SecondsPerHour);
            else if (reward.Id == GameRewardType.SingleLife)
                LifeController.instance.OnLifeRefilled(reward.Value);
            else if (reward.Id == GameRewardType.FullLives)
                LifeController.instance.OnLifeRefilled(LifeController.instance.maxLivesCount);
            else
                GrantPowers(reward, source);
        }
        Static.Granted?.Invoke(all, source);
    }

    /// <summary>Whether <see cref="Grant"/> gives the player anything for this kind.</summary>
    public static bool CanOwn(GameRewardType kind)
        => kind is GameRewardType.Coin or GameRewardType.InfiniteLife or GameRewardType.SingleLife or GameRewardType.FullLives || PowerOf(kind) is not null;

    /// <summary>Grants one reward of a league or tournament.</summary>
    [Dormant("windows grant with Grant or GrantOnce")]
    public void UpdateCollectedRewards(GameRewardType RewardId, int rewardvalue, int minutesForLife = 0)
        => Grant([new(RewardId, rewardvalue, minutesForLife)], RewardSource.Prize);

    private static int? PowerOf(GameRewardType kind) => kind switch
    {
        GameRewardType.CookieKid => PowerId.CookieBreaker,
        <= GameRewardType.BombStripe and not GameRewardType.Swap => (int)kind,
        _ => null,
    };

    /// <summary>Kinds that have no stock, such as the trophy powers, only count in the statistics.</summary>
    private void GrantPowers(RewardDetails reward, RewardSource source)
    {
        var reason = source switch
        {
            RewardSource.Gift or RewardSource.Bonus => PowerSetOperation.ReceivedFree,
            RewardSource.Video => PowerSetOperation.PurchasedByVideo,
            _ => PowerSetOperation.PurchasedByInApp,
        };
        if (PowerOf(reward.Id) is { } id)
            AddPowers(id, reward.Value, reason);
        if (source is RewardSource.Gift or RewardSource.Prize)
            UpdateFreePowersInLevel(reward.Value, ignoreCondition: true);
    }
}
