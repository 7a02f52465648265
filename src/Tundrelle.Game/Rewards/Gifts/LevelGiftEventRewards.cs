using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>The boxes of a gift event, in the order in which they are won.</summary>
public enum GiftboxType
{
    Wood,
    Silver,
    Gold,
    ThemeReward,
    None,
}

/// <summary>One box of the gift event.</summary>
/// <param name="Level">Winning this level earns the box.</param>
public sealed record LevelGiftEventRewards(int Level, GiftboxType GiftType, IReadOnlyList<RewardDetails> Rewards)
{
    /// <summary>The level on which the box stands on the map, and which all texts name.</summary>
    public int ShownLevel => Level + 1;

    public GiftLook Look => GiftType switch
    {
        GiftboxType.Wood => GiftLook.Wood,
        GiftboxType.Silver => GiftLook.Silver,
        _ => GiftLook.Gold,
    };
}
