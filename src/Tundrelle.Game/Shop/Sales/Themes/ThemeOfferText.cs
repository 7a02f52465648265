using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>Shows the theme sale's discount, which is deeper before the first purchase.</summary>
public sealed class ThemeOfferText : Component
{
    public Label offerValue { get; set; } = null!;

    protected override void OnEnable()
    {
        UserProfile.OnPurchaseRecorded += SetPurchaseText;
        SetPurchaseText();
    }

    protected override void OnDisable() => UserProfile.OnPurchaseRecorded -= SetPurchaseText;

    private void SetPurchaseText() => offerValue.Text = UserProfile.instance?.GetTotalInAppCount() > 0 ? "50%" : "60%";
}
