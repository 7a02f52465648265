using System.Xml.Linq;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>The practice store's orders. Like a real store's, they are kept apart from the player's documents.</summary>
internal sealed class PracticeLedger
{
    public const string FileName = "PracticeStore.xml";

    private readonly XElement _orders = XMLParser.ParseXML(FileName, FileLocation.PersistantResource)?.Root ?? new("orders");

    public IEnumerable<StoreOrder> Unfinished => _orders.Elements().Where(static order => Text(order, "finished") != "true").Select(Read);

    public bool Has(string productId) => _orders.Elements().Any(order => Text(order, "product") == productId);

    /// <summary>The order id holds the time, so that a ledger that was deleted does not repeat the ids of granted orders.</summary>
    public StoreOrder Add(string productId, DateTime now)
    {
        long time = new DateTimeOffset(now, TimeSpan.Zero).ToUnixTimeMilliseconds();
        string id = $"practice.{time}.{_orders.Elements().Count() + 1}";
        var receipt = new GooglePurchaseReceipt(id, "tundrelle", productId, time, 0, $"token.{id}");
        var order = new XElement("order", new XAttribute("id", id), new XAttribute("product", productId),
            new XAttribute("token", receipt.purchaseToken), new XAttribute("receipt", receipt.Write("Practice")));
        _orders.Add(order);
        Save();
        return Read(order);
    }

    public void Finish(string orderId)
    {
        foreach (var order in _orders.Elements().Where(order => Text(order, "id") == orderId))
            order.SetAttributeValue("finished", true);
        Save();
    }

    private static StoreOrder Read(XElement order) => new(Text(order, "product"), Text(order, "id"), Text(order, "token"), Text(order, "receipt"));

    private static string Text(XElement order, string attribute) => (string?)order.Attribute(attribute) ?? "";

    private void Save() => XMLParser.SaveXML(new(new XElement(_orders)), FileName, doEncrypt: false, doSavePrefs: false);
}
