using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.Products;

/// <summary>Shows a coin pack or a bundle in the parts that its template has, and hands it to the price tag below it.</summary>
public sealed class ProductView : Component
{
    public Image? Picture { get; set; }

    /// <summary>The number of coins alone.</summary>
    public Label? Amount { get; set; }

    /// <summary>The number with the word "coins". It gives way to <see cref="Items"/> for a bundle.</summary>
    public Label? Coins { get; set; }

    /// <summary>A row or grid that gets an icon for each item of a bundle.</summary>
    public SceneObject? Items { get; set; }

    /// <summary>A "Parts/Shop/SaleTag"; hidden without a discount.</summary>
    public SceneObject? SaleTag { get; set; }

    /// <summary>What a product grants, in order.</summary>
    public static IEnumerable<RewardDetails> ItemsOf(SkuData product)
    {
        foreach (var item in product.purchaserewardsdata)
        {
            if (item is { rewardvalue: not 0, Kind: { } kind })
                yield return new(kind, item.rewardvalue);
        }
    }

    public void Show(SkuData product)
    {
        string coins = GameCurrency.Format(product.rewardtext);
        bool showsItems = Items is not null && ProductPictures.HasMoreThanCoins(product);
        Object.Active = true;
        Picture?.PictureName = ProductPictures.Of(product);
        Amount?.Text = coins;
        Coins?.setTextWithID("txt_coins_TB", new TextFormation("###", coins));
        Coins?.Object.Active = !showsItems;
        if (Items is not null)
            RewardIcon.Fill(Items, showsItems ? ItemsOf(product) : []);
        SaleTag?.Active = product.discount > 0;
        SaleTag?.GetBelow<Label>(alsoInactive: true)!.Text = $"{product.discount}%";
        Object.GetBelow<StoreSKU>(alsoInactive: true)?.Show(product);
    }

    /// <summary>Puts icons that overflow one row of the template's grid into two even rows; more rows would shrink them too far.</summary>
    public void BalanceItems()
    {
        if (Items?.Get<GridGroup>() is { } grid && Items.Children.Count(static icon => icon.Active) is var icons && icons > grid.ConstraintCount)
            grid.ConstraintCount = (icons + 1) / 2;
    }
}
