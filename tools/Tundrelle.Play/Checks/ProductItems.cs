using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Play.Checks;

/// <summary>Each product has a sku of its own, without which it is not sold, and its buyer gets each of its items.</summary>
internal sealed class ProductItems : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content) =>
        from file in new[] { content.Files.FileOf("DataFiles/InAppData") }.OfType<string>()
        let products = XDocument.Load(file, LoadOptions.SetLineInfo).Descendants("skudetail").ToList()
        from fault in Repeated(products).Concat(Ungranted(products))
        select new ContentFault(file, ((IXmlLineInfo)fault.Place).LineNumber, fault.Text);

    private static IEnumerable<(XElement Place, string Text)> Repeated(List<XElement> products) =>
        from same in products.GroupBy(static product => (string?)product.Attribute("sku"))
        from product in same.Skip(1)
        select (product, $"an earlier product has the sku '{same.Key}'");

    private static IEnumerable<(XElement Place, string Text)> Ungranted(List<XElement> products) =>
        from item in products.Elements()
        where !IsGranted(item)
        select (item, $"a buyer gets nothing for {item}");

    private static bool IsGranted(XElement item) => item.Name == "reward"
        && new PurchaseRewards((string?)item.Attribute("rewardtype"), 1) is { Kind: not null } or { rewardtype: PurchaseRewards.AdRemoval }
        && int.TryParse((string?)item.Attribute("reward"), CultureInfo.InvariantCulture, out int count) && count > 0;
}
