using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop;

/// <summary>The way into the coin shop.</summary>
public static class CoinShop
{
    /// <summary>The shop's name on the window stack.</summary>
    public const string WindowName = "ShopScreen";

    /// <summary>Opens the shop over the open windows. When it closes, it returns to the opener.</summary>
    public static void OpenShopScreen(this StackManager stack, ShopOpener lastscreen)
    {
        var window = stack.SpawnUIScreen("ShopScreen_0")!;
        window.Name = WindowName;
        window.Get<ShopScreen>()!.lastScreen = lastscreen;
    }
}
