using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Results;

/// <summary>Describes the removal of adverts before the player buys it.</summary>
public sealed class RemoveAdsInfoPopup : ShopPopup
{
    private const float PurchaseDelay = 0.3f;

    public Label txtPrice { get; set; } = null!;

    public Label txtDescription { get; set; } = null!;

    [Bound]
    public void OnOkButtonPressed() => Answer(Buy, PurchaseDelay);

    protected override void OnFirstFrame()
    {
        txtPrice.Text = InAppDataManager.instance.GetSkuDataForKey(InAppDataManager.RemoveAdsId)?.price ?? "";
        txtDescription.setTextWithID("txtRewardedAds", new TextFormation("###", UserProfile.CoinsForAdRemoval));
    }

    private void Buy()
    {
        if (!RequireInternet())
            return;
        Close();
        InAppDataManager.instance.PurchaseProduct(InAppDataManager.RemoveAdsId);
    }
}
