using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Profile.Purchases;

namespace Tundrelle.Play.Checks;

/// <summary>The buyer of a product gets each of its items.</summary>
internal sealed class ProductItems : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content) =>
        from file in new[] { content.Files.FileOf("DataFiles/InAppData") }.OfType<string>()
        from item in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants("skudetail").Elements()
        where !IsGranted(item)
        select new ContentFault(file, ((IXmlLineInfo)item).LineNumber, $"a buyer gets nothing for {item}");

    private static bool IsGranted(XElement item) => item.Name == "reward"
        && new PurchaseRewards((string?)item.Attribute("rewardtype"), 1) is { Kind: not null } or { rewardtype: PurchaseRewards.AdRemoval }
        && int.TryParse((string?)item.Attribute("reward"), CultureInfo.InvariantCulture, out int count) && count > 0;
}
