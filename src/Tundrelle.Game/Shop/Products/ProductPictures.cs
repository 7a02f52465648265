using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Products;

/// <summary>The picture of a product grows with its coins.</summary>
internal static class ProductPictures
{
    /// <summary>The amounts from which the second and each further picture is shown.</summary>
    private static readonly int[] s_coinSteps = [50, 100, 200, 500, 1500];
    private static readonly int[] s_bundleSteps = [50, 100, 301, 401, 501, 1001];

    public static string Of(SkuData product)
    {
        if (product.sku == InAppDataManager.RemoveAdsId)
            return "shop/no_ads";
        int coins = product.ValueOf(PurchaseRewards.Coin);
        return HasMoreThanCoins(product) ? $"shop/bundle_{Step(s_bundleSteps)}" : $"shop/coins_{Step(s_coinSteps)}";

        int Step(int[] steps) => 1 + steps.Count(least => coins >= least);
    }

    /// <summary>The products of dated sales hold powers without being named bundles.</summary>
    public static bool HasMoreThanCoins(SkuData product) => ProductView.ItemsOf(product).Any(static item => item.Id != GameRewardType.Coin);
}
