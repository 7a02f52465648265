using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Results;

/// <summary>Tells the player that a purchase has failed or was cancelled.</summary>
public sealed class PurchaseFail : ShopPopup
{
    public static void Show()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.purchase_failed);
        StackManager.instance.SpawnUIScreen("PurchaseFail");
    }
}
