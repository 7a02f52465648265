using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Shop.Sales.Timed;

/// <summary>The countdown of the timed offer, in its popup and on its button. At zero it ends the offer.</summary>
public sealed class s_specialOfferTimer : TimerLabel
{
    /// <summary>Shows the discount.</summary>
    public Label? txt_salevalue { get; set; }

    protected override TimeSpan Left => InAppoffersManager.instance.Left;

    protected override void Show(TimeSpan left)
    {
        txtTimer.Text = FormattableString.Invariant($"{(int)left.TotalHours}:{left.Minutes:00}:{left.Seconds:00}");
        txt_salevalue?.Text = $"{SuperSale.Product.discount}%";
        if (left == TimeSpan.Zero)
            InAppoffersManager.instance.CheckOffers();
    }
}
