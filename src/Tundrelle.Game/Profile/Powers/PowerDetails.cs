namespace Tundrelle.Game.Profile;

/// <summary>A booster or trophy power that the player takes into a level.</summary>
/// <param name="power_id">The kind of reward. Boosters have the same number as their <see cref="PowerId"/>.</param>
public sealed class PowerDetails(GameRewardType power_id)
{
    public GameRewardType power_id { get; } = power_id;

    /// <summary>Chosen before the level. It is taken from the stock when it is placed.</summary>
    public bool isUsed { get; set; }

    public int GetFreePowerCount { get; set; }

    /// <summary>Free ones are waiting to be placed.</summary>
    public bool isGetFreePower { get; set; }

    public static PowerDetails Chosen(GameRewardType kind) => new(kind) { isUsed = true };

    public static PowerDetails Free(GameRewardType kind, int count = 1) => new(kind) { isGetFreePower = true, GetFreePowerCount = count };
}
