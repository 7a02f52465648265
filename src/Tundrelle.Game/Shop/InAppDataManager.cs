using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Shop.Products;

namespace Tundrelle.Game.Shop;

/// <summary>Everything that is sold for money goes through here: the catalogue, purchases and the restore.</summary>
public sealed partial class InAppDataManager : Singleton<InAppDataManager>
{
    /// <summary>Products are told apart by words in their ids, so this must contain neither "coin" nor "bundle".</summary>
    public const string ProductIdPrefix = "org.tundrelle";

    public const string RemoveAdsId = ProductIdPrefix + ".removeads";

    private const float ConnectDelay = 5;

    /// <summary>The catalogue in document order; the coin packs come first.</summary>
    public IReadOnlyList<SkuData> InAppData => Products;

    /// <summary>The store charges no money.</summary>
    public static bool IsPractice => Connection.Store.IsPractice;

    private static StorePurchaseManager Connection => StorePurchaseManager.Instance;

    private List<SkuData> Products => field ??= ProductCatalogue.Read(XMLParser.ParseXML("DataFiles/InAppData", FileLocation.ApplicationResource));

    /// <summary>The full id of a product such as "coin31".</summary>
    public static string IdOf(string name) => $"{ProductIdPrefix}.{name}";

    public SkuData? GetSkuDataForKey(string sku) => Products.Find(product => product.sku == sku);

    /// <summary>Finds the product of a cloud purchase record, whose first word may differ from today's description.</summary>
    public SkuData? GetSkuDataForDescriptions(string description)
    {
        string remainder = description.Split(' ', 2).ElementAtOrDefault(1)?.Trim() ?? "";
        return Products.Find(product => product.inappdescription == description)
            ?? (remainder.Length == 0 ? null : Products.Find(product => product.inappdescription.Contains(remainder, StringComparison.Ordinal)));
    }

    /// <summary>Replaces a product for the rest of the run, as a server offer does with its items. An unknown id is ignored.</summary>
    public void ChangeProduct(string sku, Func<SkuData, SkuData> change)
    {
        if (Products.FindIndex(product => product.sku == sku) is >= 0 and int index)
            Products[index] = change(Products[index]);
    }

    protected override void OnEnable()
    {
        Connection.OnSuccess += OnSuccess;
        Connection.OnFailure += OnFailure;
        Connection.OnProductRequestSuccess += OnProductRequestSuccess;
        Connection.OnProductRequestFailure += OnProductRequestFailure;
        Later(ConnectDelay, InitPurchase);
    }

    protected override void OnDisable()
    {
        Connection.OnSuccess -= OnSuccess;
        Connection.OnFailure -= OnFailure;
        Connection.OnProductRequestSuccess -= OnProductRequestSuccess;
        Connection.OnProductRequestFailure -= OnProductRequestFailure;
    }

    private void InitPurchase() => Connection.Init(InAppData);
}
