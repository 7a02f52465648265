using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>Tells the player about the treasure box at the end of the theme's episode.</summary>
public sealed class ThemeReward : Popup
{
    public Label txtReward { get; set; } = null!;

    [Bound]
    public void OnOkPressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        if (UserProfile.instance?.GetLevelData(UserProfile.Theme_lastUnlokedLevel, UserProfile.CurrentRunningSpecialTheme) is not null)
            txtReward.setTextWithID("txt_treasurebox_locked");
    }
}
