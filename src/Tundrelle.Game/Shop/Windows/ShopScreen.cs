using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>The coin shop.</summary>
public sealed class ShopScreen : Component, IWindowClosed
{
    public ShopOpener lastScreen { get; internal set; } = ShopOpener.None;

    public void OnWindowClosed() => lastScreen.Return?.Invoke();
}
