using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>The time is over: shows which boxes were opened, and ends the event.</summary>
public sealed class LevelGiftEventClose : GiftWindow
{
    public const string WindowName = "LevelGiftEventClose";

    protected override void OnFirstFrame()
    {
        Gifts.doShowCloseScreen = false;
        FirebaseController.analytics.LogScreenName(ScreenName.gift_tournament_closed);
        if (Gifts.GiftEventLevels.Length == 0)
        {
            Close();
            return;
        }
        foreach (var (index, level) in Gifts.Slots.Index())
        {
            if (Object.FindBelow($"LevelGift_{index + 1}") is not { } place)
                continue;
            place.FindBelow(level == 0 ? "treasure_box_open" : "treasure_box_close")!.Active = true;
            if (level == 0)
                place.GetBelow<GiftBox>()!.ShowOpen();
        }
        Gifts.CallOnGiftTimerComplete();
    }
}
