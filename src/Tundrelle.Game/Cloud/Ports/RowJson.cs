using System.Buffers;
using System.Text.Json;

namespace Tundrelle.Game.Cloud.Ports;

/// <summary>A row as a JSON object of texts and numbers.</summary>
internal static class RowJson
{
    /// <exception cref="JsonException">It is no such object.</exception>
    public static Row Read(JsonElement row)
    {
        if (row.ValueKind != JsonValueKind.Object)
            throw new JsonException($"A row is an object, not {row}.");
        var attributes = new List<KeyValuePair<string, Value>>(row.GetPropertyCount());
        foreach (var attribute in row.EnumerateObject())
            attributes.Add(new(attribute.Name, ReadValue(attribute)));
        return new(attributes);
    }

    public static byte[] Write(Row row)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(bytes))
        {
            json.WriteStartObject();
            foreach (var (name, value) in row.Attributes)
            {
                if (value.IsNumber)
                    json.WriteNumber(name, value.Number);
                else
                    json.WriteString(name, value.Text);
            }
            json.WriteEndObject();
        }
        return bytes.WrittenSpan.ToArray();
    }

    private static Value ReadValue(JsonProperty attribute) => attribute.Value.ValueKind switch
    {
        JsonValueKind.String => (Value)attribute.Value.GetString()!,
        JsonValueKind.Number when attribute.Value.TryGetDecimal(out decimal number) => number,
        _ => throw new JsonException($"'{attribute.Name}' is neither a text nor a number."),
    };
}
