using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>Tells the player about the treasure box at the end of the theme's episode.</summary>
public sealed class ThemeReward : Component
{
    public Label txtReward { get; set; } = null!;

    [Bound]
    public void OnOkPressed() => GameUIController.instance.AnswerTap(this, () => StackManager.instance.Close(Object));

    protected override void OnFirstFrame()
    {
        if (UserProfile.instance?.GetLevelData(UserProfile.Theme_lastUnlokedLevel, UserProfile.CurrentRunningSpecialTheme) is not null)
            txtReward.setTextWithID("txt_treasurebox_locked");
    }
}
