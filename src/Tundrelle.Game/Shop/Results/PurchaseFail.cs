using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Results;

/// <summary>Tells the player that a purchase has failed or was cancelled, and offers a few coins for a video if there is one.</summary>
public sealed class PurchaseFail : ShopPopup
{
    public SceneObject btnOK { get; set; } = null!;

    public SceneObject btnVideo { get; set; } = null!;

    public Label txtFreeCoinsValue { get; set; } = null!;

    public Label txtDescription { get; set; } = null!;

    private static int FreeCoins => FirebaseController.remoteConfig.inapp_fail_video_coin;

    public static void Show()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.purchase_failed);
        StackManager.instance.SpawnUIScreen("PurchaseFail");
    }

    [Bound]
    public void OnVideoButtonClicked() => Answer(() =>
    {
        if (RequireInternet())
            RewardedVideo.ShowOrExplain(this, AdPlacement.FreeCoins, OnVideoCompleted);
    });

    protected override void OnEnable()
    {
        base.OnEnable();
        btnVideo.Active = RewardedVideo.IsAvailable(AdPlacement.FreeCoins);
        btnOK.Active = !btnVideo.Active;
        txtFreeCoinsValue.Text = $"+{FreeCoins}";
        if (btnVideo.Active)
            txtDescription.setTextWithID("txtInappVideo", new TextFormation("###", FreeCoins));
    }

    private void OnVideoCompleted()
    {
        PurchaseSuccess.GrantFreeCoins(this, FreeCoins, afterwards: Close);
        FirebaseController.analytics.Log_WatchVideoLocations("purchase_fail");
    }
}
