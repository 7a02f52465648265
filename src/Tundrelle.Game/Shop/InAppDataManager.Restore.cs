using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop;

/// <summary>What the store's product list says: prices, the currency and whether adverts are removed.</summary>
public sealed partial class InAppDataManager
{
    private const string AdsRemovedKey = "removeAds";
    private const float RestoreDelay = 1;

    private string? _storeCurrency;

    /// <summary>The store has reported its products; with the first currency code among them, or "USD".</summary>
    public event Action<string>? CurrencyReported;

    /// <summary>Adverts have been switched off, by a purchase or a restore.</summary>
    public event Action? AdsRemoved;

    public static bool AreAdsRemoved => World.Current.Preferences.GetInt(AdsRemovedKey) == 1;

    /// <summary>The currency of the store's prices.</summary>
    public string CurrancyCode => _storeCurrency ?? "USD";

    /// <summary>Asks the store what the player owns and shows the result in a message.</summary>
    public void RestorePurchase() => Connection.Restore();

    internal void RemoveAds()
    {
        World.Preferences.SetInt(AdsRemovedKey, 1);
        AdsRemoved?.Invoke();
    }

    private void OnProductRequestSuccess(IReadOnlyList<StoreProduct> products, bool automated)
    {
        foreach (var offered in products.Where(offered => GetSkuDataForKey(offered.Id) is not null))
        {
            if (offered.Currency.Length > 0)
                _storeCurrency ??= offered.Currency;
            ChangeProduct(offered.Id, product => product with { price = offered.Price, currencycode = CurrancyCode });
        }
        CurrencyReported?.Invoke(products.FirstOrDefault(static product => product.Currency.Length > 0)?.Currency ?? "USD");

        bool ownsRemoveAds = products.Any(static product => product is { Id: RemoveAdsId, IsOwned: true });
        if (!automated)
            Later(ownsRemoveAds ? RestoreDelay : 0, () => OnRestored(ownsRemoveAds));
        else if (ownsRemoveAds)
            Later(RestoreDelay, RemoveAds);
    }

    private static void OnProductRequestFailure(bool automated)
    {
        if (!automated)
            StackManager.instance.ShowMessage("txt_note", "txt_restoreError");
    }

    private void OnRestored(bool ownsRemoveAds)
    {
        if (!ownsRemoveAds || AreAdsRemoved)
        {
            StackManager.instance.ShowMessage("txt_note", "txt_noInappToRestore");
            return;
        }
        RemoveAds();
        StackManager.instance.ShowMessage("txt_congratulations", "txt_restoreSucess");
    }
}
