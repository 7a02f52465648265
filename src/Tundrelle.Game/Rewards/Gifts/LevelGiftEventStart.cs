using Tundrelle.Engine.Text;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>Announces a new gift event. When it has closed, the boxes fall onto the map.</summary>
public sealed class LevelGiftEventStart : GiftWindow
{
    public const string WindowName = "LevelGiftEventStart";

    protected override void OnFirstFrame()
    {
        Gifts.doShowStartScreen = false;
        Gifts.OnLevelGiftEventCompleted += Close;
        FirebaseController.analytics.LogScreenName(ScreenName.gift_tournament_start);
        Object.PlaySound("StartSound");
        foreach (var box in Gifts.lstLevelGiftDetails)
            Object.FindBelow($"txt_Gift{(int)box.GiftType + 1}")!.Get<Label>()!.setTextWithID("txt_level", new TextFormation("###", box.ShownLevel));
        if (!Gifts.doShowCloseScreen)
            GiftMarkers.instance?.QueueDrop();
    }

    protected override void OnDisable() => Gifts.OnLevelGiftEventCompleted -= Close;
}
