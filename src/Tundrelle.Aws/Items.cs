using System.Globalization;
using Amazon.DynamoDBv2.Model;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Aws;

/// <summary>Rows as DynamoDB items.</summary>
internal static class Items
{
    public static AttributeValue From(Value value) => value.IsNumber ? new() { N = value.Text } : new() { S = value.Text };

    public static Dictionary<string, AttributeValue> From(Row row) => row.Attributes.ToDictionary(static pair => pair.Key, static pair => From(pair.Value));

    /// <summary>Leaves out what the game never writes: lists, maps, bytes, and numbers too large for a decimal.</summary>
    public static Row ToRow(Dictionary<string, AttributeValue> item) => new(
        from attribute in item
        let value = ToValue(attribute.Value)
        where value is not null
        select KeyValuePair.Create(attribute.Key, value.Value));

    private static Value? ToValue(AttributeValue value)
    {
        if (value.S is { } text)
            return text;
        return decimal.TryParse(value.N, NumberStyles.Float, CultureInfo.InvariantCulture, out decimal number) ? number : null;
    }
}
