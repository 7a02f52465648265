using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Menu;

/// <summary>Asks whether to end the program.</summary>
public sealed class QuitConfirmGame : Popup
{
    private const float Delay = 0.5f;

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, Delay);

    [Bound]
    public void OnKeepPlayingButtonPressed() => Answer(Close, Delay);

    [Bound]
    public void OnQuitButtonPressed() => Answer(OnQuit, Delay);

    private void OnQuit()
    {
        GameUIController.instance.QuitGame(Delay);
        Close();
    }
}
