using Tundrelle.Game.Rewards.Gifts;

namespace Tundrelle.Game.Rewards;

/// <summary>What the reward windows need when they are shown alone.</summary>
internal static class RewardSamples
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.instance;

    /// <summary>A running gift event whose first box was just won.</summary>
    public static void StartGiftEvent()
    {
        Gifts.CallOnGiftTimerComplete();
        Gifts.StartFirstEvent();
        Gifts.CheckIfGiftLevelCompleted(Gifts.lstLevelGiftDetails[0].Level);
    }

    /// <summary>The same once the box is claimed.</summary>
    public static void ClaimFirstGift()
    {
        StartGiftEvent();
        Gifts.ClaimLevelGift();
    }
}
