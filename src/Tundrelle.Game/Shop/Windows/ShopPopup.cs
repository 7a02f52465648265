using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>A window of the shop. A level waits until the last of them has gone.</summary>
public abstract class ShopPopup : Popup, IPausesLevel
{
    [Bound]
    public void OnClosePressed() => Answer(Close);
}
