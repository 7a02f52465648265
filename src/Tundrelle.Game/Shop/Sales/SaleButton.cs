using Tundrelle.Engine.Binding;
using Tundrelle.Game.Shop.Sales.Dated;
using Tundrelle.Game.Shop.ServerOffers;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales;

/// <summary>Answers the buttons of offers and sales at the side of the map.</summary>
public sealed class SaleButton : Component
{
    [Bound]
    public void OnSaleButtonPressed() => Answer(static () => InAppoffersManager.OpenSuperSale());

    [Bound]
    public void OnThemeSaleButtonPressed() => Answer(static () => StackManager.instance.SpawnUIScreen("ThemeSale_paying_nonpaying"));

    [Bound]
    public void OnSingleDaySaleButtonPress() => Answer(SingleDaySaleController.instance.ShowSingleDaySale);

    [Bound]
    public void OnOfferButtonPressed() => Answer(static () => OfferPopups.OnOfferClick(isOfferClicked: true));

    private void Answer(Action open) => GameUIController.instance.AnswerTap(this, open);
}
