using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Board;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.Banners;

/// <summary>The strip behind the banner that sets it off from the game. In a level it has a button that offers to remove the adverts.</summary>
public sealed class BannerAdSeparatorBG : Component, IEveryTick
{
    /// <summary>Canvas units that show above the banner.</summary>
    private const float Edge = 10;

    public SceneObject CloseButton { get; set; } = null!;

    public float Height => Object.Rect!.Size.Y;

    public static BannerAdSeparatorBG Open(float bannerHeight)
    {
        var strip = AdCanvas.Spawn("Screens/Ads/BannerAdSeparatorBG");
        strip.Rect!.SizeDelta = new(0, bannerHeight + Edge);
        return strip.Get<BannerAdSeparatorBG>()!;
    }

    public void Close() => Object.Parent!.Destroy();

    public void Tick() => CloseButton.Active = StackManager.instance.PeekScreenName() == "GamePlay"
        && GamePlay.instance?.Outcome.IsDecided == false && !PlayState.isHelpOnScreen;

    [Bound]
    public void OnBanerAdsCloseButtonPressed() => GameUIController.instance.AnswerTap(this, CoinShop.OpenRemoveAds);
}
