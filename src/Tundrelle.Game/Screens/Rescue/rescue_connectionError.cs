using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>Replaces the offer to say that its video cannot be shown. However it closes, the offer comes back.</summary>
public sealed class rescue_connectionError : Popup, IWindowClosed, IPausesLevel
{
    [Bound]
    public void OnClosePressed() => Answer(Close);

    public void OnWindowClosed() => RescueOffer.Reopen();
}
