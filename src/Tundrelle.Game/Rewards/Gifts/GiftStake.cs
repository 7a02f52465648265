using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Prizes;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>The rescue offer's badge of the gift box that waits on the running level.</summary>
public sealed class GiftStake : Component
{
    internal static LevelGiftEventRewards? Box => NowPlaying.IsRegular
        ? LevelGiftEventController.instance.GetCompletedLevelRewardDetails(UserProfile.CurrentLevel)
        : null;

    protected override void OnEnable()
    {
        if (Box is { } box)
            Object.GetBelow<GiftBox>(alsoInactive: true)!.Look = box.Look;
    }
}
