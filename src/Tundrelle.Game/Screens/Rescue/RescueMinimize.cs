using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>Stands in for the offer while the player looks at the board. Any click brings the offer back.</summary>
public sealed class RescueMinimize : Popup, IWindowClosed, IPausesLevel
{
    [Bound]
    public void TapOnGamePlayScreen() => Answer(Close, 0);

    public void OnWindowClosed() => GamePlayUI.instance.OpenRescueScreen();
}
