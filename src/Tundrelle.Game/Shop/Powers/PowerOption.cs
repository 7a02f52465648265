using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Powers;

/// <summary>The card of one quantity in a power popup.</summary>
public sealed class PowerOption : Component
{
    public SceneObject Pictures { get; set; } = null!;

    public Label Count { get; set; } = null!;

    public Label Price { get; set; } = null!;

    /// <summary>Its parent is the badge.</summary>
    public Label Saving { get; set; } = null!;

    public gameplayPowerDetails? Offer { get; private set; }

    public void Show(gameplayPowerDetails offer, string picture)
    {
        Offer = offer;
        foreach (var image in Pictures.GetAllBelow<Image>())
            image.PictureName = picture;
        Count.Text = $"×{offer.PowerCount}";
        Price.Text = GameCurrency.Format(offer.CoinValue);
        Saving.Object.Parent!.Active = offer.OfferValue >= 1;
        Saving.setTextWithID("txt_offerSave", new TextFormation("###", offer.OfferValue));
    }
}
