using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Dated;

/// <summary>The popup of every dated sale.</summary>
public sealed class SingleDaySaleScreen : SaleWindow
{
    private const float SoundDelay = 1;

    private static SingleDaySaleController Sale => SingleDaySaleController.instance;

    protected override bool HasEnded => !Sale.isSingleDaySaleAvailable;

    protected override void OnFirstFrame()
    {
        if (Sale.GetOfferToDisplay() is not { } product)
            return;

        // The catalogue knows the undiscounted price only in dollars.
        Show(withOldPrice: InAppDataManager.instance.CurrancyCode == "USD", product);
        txtDescription!.setTextWithID("txt_coinsAndAllPowers", new TextFormation("###", GameCurrency.Format(product.rewardtext)));
        if (Sale.runnungSale != RunnungSale.BlackFriday)
            Later(SoundDelay, () => Object.PlaySound("a_sale"));
    }

    protected override void OnPurchaseFailed() => StackManager.instance.ShowMessage("txt_note", "txt_inapp_fail");

    protected override void OnClosed() => CancelCalls();
}
