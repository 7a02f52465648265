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
        var window = ShopEvents.Current.ServerOffer?.isOfferAvailable == true ? stack.SpawnUIScreen("ShopScreen_4")! : stack.SpawnUIScreen("ShopScreen_0")!;
        window.Name = WindowName;
        window.Get<CoinShopWindow>()!.lastScreen = lastscreen;
    }

    /// <summary>Opens the popup that describes and sells the removal of adverts.</summary>
    public static void OpenRemoveAds() => StackManager.instance.SpawnUIScreen("RemoveAdsInfoPopup");
}
