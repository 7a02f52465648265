using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>The plain coin shop. A sale or the starter offer may open over it.</summary>
public sealed class ShopScreen : CoinShopWindow
{
    private const float SaleDelay = 0.5f;
    private const float AnswerPause = 2;

    protected override ScreenName NameOfScreen(bool isInLevel) => isInLevel ? ScreenName.shop_coin_gameplay : ScreenName.shop_coin_episode;

    protected override bool StaysInPlace(SceneObject row) => row.Name is "Coin-2" or "Coin-5";

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Object.RestartTween("ribbon", below: true);
        Later(SaleDelay, DisplaySalePopup);
    }

    protected override void OnDisable()
    {
        StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;
        base.OnDisable();
    }

    protected override void OnPurchaseCompletedEvent(string productId, bool didSucceed)
    {
        InputController.instance.DisableInputForDelay(AnswerPause);
        base.OnPurchaseCompletedEvent(productId, didSucceed);
    }

    /// <summary>Under a popup the opening counts only when the player comes back to the shop.</summary>
    private void DisplaySalePopup()
    {
        if (ShopEvents.Current.PopupsOverShop.Exists(static open => open()))
            StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdated;
        else
            CountOpening();
    }

    private void OnScreenStatusUpdated(bool isSpawned, string screenName)
    {
        if (!isSpawned && IsOnTop)
            CountOpening();
    }
}
