using System.Globalization;
using System.Xml.Linq;
using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Game.Shop.Products;

/// <summary>Reads the catalogue document, and writes a product's items in the same form.</summary>
internal static class ProductCatalogue
{
    /// <summary>A product without an id, or with the id of an earlier one, is skipped.</summary>
    public static List<SkuData> Read(XDocument? catalogue)
        => [.. (catalogue?.Descendants("skudetail") ?? []).Select(ReadProduct).Where(static product => product.sku.Length > 0).DistinctBy(static product => product.sku)];

    public static string WriteItems(SkuData product) => new XElement("skudetail", new XAttribute("rewardtext", product.rewardtext),
        product.purchaserewardsdata.Select(static item => new XElement("reward", new XAttribute("rewardtype", item.rewardtype ?? ""), new XAttribute("reward", item.rewardvalue))))
        .ToString(SaveOptions.DisableFormatting);

    /// <summary>The product with the items that <see cref="WriteItems"/> wrote; unchanged when the text cannot be read.</summary>
    public static SkuData WithItems(SkuData product, string items)
    {
        try
        {
            var saved = ReadProduct(XElement.Parse(items));
            return product with { rewardtext = saved.rewardtext, purchaserewardsdata = saved.purchaserewardsdata };
        }
        catch (System.Xml.XmlException)
        {
            return product;
        }
    }

    private static SkuData ReadProduct(XElement product) => new(Text(product, "sku"), Text(product, "price"), [.. product.Elements("reward").Select(ReadItem)])
    {
        id = Number(product, "id"),
        baseprice = decimal.TryParse(Text(product, "baseprice"), NumberStyles.Float, CultureInfo.InvariantCulture, out decimal price) ? price : 0,
        currencycode = Text(product, "currancyCode"),
        isconsumable = Number(product, "iscosumable") == 1,
        rewardtext = Number(product, "rewardtext"),
        inappdescription = Text(product, "description"),
        discount = Number(product, "discount"),
        actualprice = "$" + Text(product, "actualprice"),
    };

    private static PurchaseRewards ReadItem(XElement item) => new(Text(item, "rewardtype"), Number(item, "reward"));

    private static string Text(XElement element, string attribute) => (string?)element.Attribute(attribute) ?? "";

    private static int Number(XElement element, string attribute) => DocumentEntry.ToNumber(Text(element, attribute));
}
