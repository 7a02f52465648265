using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>Explains the wheel, over the rescue offer.</summary>
public sealed class Spin_Help : Popup, IPausesLevel
{
    private const float CloseDelay = 0.5f;

    [Bound]
    public void OnClosePressed() => Answer(Close, CloseDelay);
}
