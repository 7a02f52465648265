using Tundrelle.Game.Rewards;

namespace Tundrelle.Game.Samples;

/// <summary>What the reward windows need when they are shown alone.</summary>
internal static class RewardSamples
{
    /// <summary>A running gift event whose first box was just won.</summary>
    public static LevelGiftEventController StartGiftEvent()
    {
        var gifts = LevelGiftEventController.instance;
        gifts.CallOnGiftTimerComplete();
        gifts.StartFirstEvent();
        gifts.CheckIfGiftLevelCompleted(gifts.lstLevelGiftDetails[0].Level);
        return gifts;
    }
}
