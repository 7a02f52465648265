using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>A theme sale with the same products for everybody. Nothing in the game opens one.</summary>
public abstract class FixedThemeSale(string visitName, params string[] products) : SaleWindow
{
    protected override void OnFirstFrame()
    {
        UserProfile.instance?.UpdateShopOpenCount();
        Show(withOldPrice: false, products.Select(ProductNamed));
    }

    protected override void OnPurchaseFailed()
    {
        Close();
        base.OnPurchaseFailed();
    }

    protected override void OnClosed() => RecordVisit(lastScreen, visitName);
}

/// <summary>The theme sale for players who have never paid.</summary>
public sealed class ThemeSale_nonPaying() : FixedThemeSale("ThemeSale NonPaying", "specialthemenonpaying");

/// <summary>The theme sale for players who have paid before.</summary>
public sealed class ThemeSale_paying() : FixedThemeSale("ThemeSale Paying", "specialthemepaying", "specialthemebundle");
