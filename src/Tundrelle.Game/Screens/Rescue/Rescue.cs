using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Wheel;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>The classic offer, without wheel, badges or minimise button. The game opens <see cref="RescueScreen"/> in its place.</summary>
public sealed class Rescue : RescueOffer
{
    private const float VideoDelay = 0.5f;
    private const float VideoPause = 3;

    /// <summary>Shown while the timed offer runs.</summary>
    public SceneObject SaleButton { get; set; } = null!;

    [Bound]
    public void OnSaleButtonPressed() => Answer(OnSale);

    [Bound]
    public void OnPlayOnButtonPressed() => Answer(OnPlay);

    [Bound]
    public override void OnWatchButtonPress() => Answer(ShowVideo, VideoDelay, VideoPause);

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    protected override void OnEnable()
    {
        base.OnEnable();
        Object.PlaySound("EnableSound");
        if (!Spin_Timer.IsSpinFree)
            Start(OfferFreeSpinWhenDue(Spin_Timer.Cooldown));
        InAppoffersManager.instance.InAppOfferStatus += ShowSaleButton;
        if (UserProfile.IsThemeInSeason || !NowPlaying.IsRegular)
            return;
        InAppoffersManager.instance.CheckOffers();
        int kind = InAppoffersManager.instance.IsOfferActive();
        ShowSaleButton(kind > 0, kind);
    }

    protected override void OnDisable()
    {
        Only<InAppoffersManager>.Instance?.InAppOfferStatus -= ShowSaleButton;
        base.OnDisable();
    }

    protected override void RescueComplete(bool hasWatchedVideo)
    {
        World.Preferences.AddInt("TotalRescueCount");
        UserProfile.instance?.UpdateLevelField(UpdatedLevelDataField.TotalSuccessRescue, 1);
        base.RescueComplete(hasWatchedVideo);
    }

    private void ShowSaleButton(bool active, int kind) => SaleButton.Active = active && UserProfile.instance?.isInternetAvailable() == true;

    private void OnSale()
    {
        Leave();
        InAppoffersManager.OpenSuperSale("RescueScreen", Reopen);
    }

    private void OnPlay()
    {
        if (TryToPay())
            RescueComplete(hasWatchedVideo: false);
    }

    private IEnumerator<Wait> OfferFreeSpinWhenDue(Countdown cooldown)
    {
        yield return Wait.Until(() => cooldown.IsOver && !RewardedVideo.IsPlaying && StackManager.instance.PeekScreen() == Object);
        Leave();
        Reopen();
    }
}
