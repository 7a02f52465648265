using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Themes;

/// <summary>What the theme's gift holds, and which level earns it.</summary>
public sealed class LevelGiftEventScreenTheme : Popup
{
    public GiftStage stage { get; set; } = null!;

    public Label levelInfoText { get; set; } = null!;

    [Bound]
    public void OnOkPressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.gift_tournament_tap_theme);
        levelInfoText.setTextWithID("christmasholidays_msg", new TextFormation("##", GiftStage.Highlight(ThemeGift.themeRewardLevel)));
        stage.Show(ThemeGift.Look, ThemeGift.themeRewards);
    }
}
