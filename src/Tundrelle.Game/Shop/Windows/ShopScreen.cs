using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>The plain coin shop, which also gives free coins for a video. A sale or the starter offer may open over it.</summary>
public sealed class ShopScreen : CoinShopWindow
{
    private const float SaleDelay = 0.5f;
    private const float AnswerPause = 2;

    /// <summary>Seconds for which the video button does nothing after a buy button is pressed.</summary>
    private const double PurchaseSeconds = 7;

    private double _purchasePressedAt = double.NegativeInfinity;

    public Label txtWatchVideoCoins { get; set; } = null!;

    private static int FreeCoins => FirebaseController.remoteConfig.watch_video_free_coins;

    [Bound]
    public void OnVideoButtonClicked()
    {
        if (World.RealTime - _purchasePressedAt >= PurchaseSeconds)
            Answer(ShowVideo);
    }

    protected override void Buy(SkuData product)
    {
        _purchasePressedAt = World.RealTime;
        base.Buy(product);
    }

    protected override ScreenName NameOfScreen(bool isInLevel) => isInLevel ? ScreenName.shop_coin_gameplay : ScreenName.shop_coin_episode;

    protected override bool StaysInPlace(SceneObject row) => row.Name is "Coin-2" or "Coin-5";

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        txtWatchVideoCoins.Text = $"+{FreeCoins}";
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

    private void ShowVideo()
    {
        if (RequireInternet())
            RewardedVideo.ShowOrExplain(this, AdPlacement.FreeCoins, OnVideoCompleted);
    }

    private void OnVideoCompleted()
    {
        VideoShare.CountPurchase();
        PurchaseSuccess.GrantFreeCoins(this, FreeCoins, afterwards: null);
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
