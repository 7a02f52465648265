using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Profile.Rewards;

/// <summary>One reward.</summary>
/// <param name="Value">A count; hours for <see cref="GameRewardType.InfiniteLife"/>.</param>
/// <param name="Minutes">Replaces the hours of infinite lives when it is not 0.</param>
public sealed record RewardDetails(GameRewardType Id, int Value, int Minutes = 0)
{
    /// <summary>Reads an item such as "Coin_50" or "2_1". A missing or bad count is 1.</summary>
    /// <returns>Null for an unknown kind.</returns>
    public static RewardDetails? Read(string item)
    {
        string[] parts = item.Split('_');
        return Enum.TryParse(parts[0], out GameRewardType kind) && Enum.IsDefined(kind)
            ? new(kind, ExtentionMenthods.TryParseInt(parts.ElementAtOrDefault(1), 1))
            : null;
    }

    /// <summary>Reads an item of a template, such as "Rainbow_1".</summary>
    /// <exception cref="FormatException">Not something that a player can get.</exception>
    public static RewardDetails Parse(string item)
        => Read(item) is { Value: > 0 } reward && UserProfile.CanOwn(reward.Id) && item == $"{reward.Id}_{reward.Value}"
            ? reward
            : throw new FormatException($"'{item}' should be a reward and its count, such as Rainbow_1");
}

/// <summary>Where a reward comes from. Decides only which statistics count it.</summary>
public enum RewardSource
{
    /// <summary>Free coins and free powers, also counted in the record of the last unlocked level.</summary>
    Gift,

    /// <summary>A daily box or an episode's box: like a gift, but the level's record does not count its powers.</summary>
    Bonus,

    /// <summary>From a league or tournament: like a gift, but the powers also count as revenue.</summary>
    Prize,

    /// <summary>Bought coins and bought powers.</summary>
    Purchase,

    /// <summary>For a rewarded video: free coins, and powers that count as revenue.</summary>
    Video,
}
