using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Help;

/// <summary>The window "Help": the matches and their specials on one page.</summary>
public sealed class HelpScreen : Popup
{
    [Bound]
    public void OnCloseButtonPressed()
    {
        if (InputController.canInput)
            Close();
    }
}
