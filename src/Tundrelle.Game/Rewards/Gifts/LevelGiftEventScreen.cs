using Tundrelle.Game.Cloud;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>What the unclaimed boxes hold; opened by their markers on the map.</summary>
public sealed class LevelGiftEventScreen : GiftPages
{
    public const string WindowName = "LevelGiftEventScreen";

    /// <summary>The level of the box to show first; set it before the first frame.</summary>
    public int? levelNo { get; set; }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.gift_tournament_tap);
        Gifts.OnLevelGiftTimerStopped += Close;
    }

    protected override void OnDisable() => Gifts.OnLevelGiftTimerStopped -= Close;

    protected override void OnFirstFrame()
    {
        DataBaseManager.instance.UpdateGiftButtonClick(Gifts.GiftEventId);
        if (Gifts.GetCompletedLevelRewardDetails(levelNo) is not { } first)
        {
            Close();
            return;
        }
        Pages = [.. Gifts.lstLevelGiftDetails];
        currentGiftIndex = Gifts.lstLevelGiftDetails.IndexOf(first);
        UpdateGiftbox();
    }

    protected override void SetGiftRewards(LevelGiftEventRewards page) => stage!.Show(page.Look, page.Rewards);
}
