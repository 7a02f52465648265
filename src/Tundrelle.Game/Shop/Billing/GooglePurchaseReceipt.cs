using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tundrelle.Game.Shop.Billing;

/// <summary>The order data of a receipt: a JSON text in the member "json" of a JSON text in the member "Payload".</summary>
/// <param name="purchaseTime">Unix milliseconds.</param>
public sealed record GooglePurchaseReceipt(
    string orderId, string packageName, string productId, long purchaseTime, int purchaseState, string purchaseToken)
{
    /// <returns>Null for a receipt of any other form.</returns>
    public static GooglePurchaseReceipt? GetGooglePurchaseData(string purchaseReceipt)
    {
        try
        {
            return Inner(Inner(JsonNode.Parse(purchaseReceipt), "Payload"), "json") is { } order
                ? new(Text(order, "orderId"), Text(order, "packageName"), Text(order, "productId"),
                    (long?)order["purchaseTime"] ?? 0, (int?)order["purchaseState"] ?? 0, Text(order, "purchaseToken"))
                : null;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or ArgumentException)
        {
            return null;
        }
    }

    public string Write(string store)
    {
        var order = new JsonObject
        {
            ["orderId"] = orderId,
            ["packageName"] = packageName,
            ["productId"] = productId,
            ["purchaseTime"] = purchaseTime,
            ["purchaseState"] = purchaseState,
            ["purchaseToken"] = purchaseToken,
        };
        return new JsonObject { ["Store"] = store, ["Payload"] = new JsonObject { ["json"] = order.ToJsonString() }.ToJsonString() }.ToJsonString();
    }

    private static JsonNode? Inner(JsonNode? outer, string member) => (string?)outer?[member] is { } json ? JsonNode.Parse(json) : null;

    private static string Text(JsonNode order, string member) => (string?)order[member] ?? "";
}
