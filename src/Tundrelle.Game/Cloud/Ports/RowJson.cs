using System.Buffers;
using System.Text.Json;

namespace Tundrelle.Game.Cloud.Ports;

/// <summary>A row as a JSON object of texts and numbers.</summary>
internal static class RowJson
{
    public static Row Read(JsonElement row) => Read(row, []);

    /// <param name="texts">Names and values that earlier rows had too are taken from here, so that thousands of rows share them.</param>
    /// <exception cref="JsonException">It is not such an object.</exception>
    public static Row Read(JsonElement row, HashSet<string> texts)
    {
        if (row.ValueKind != JsonValueKind.Object)
            throw new JsonException($"A row is an object, not {row}.");
        var attributes = new List<KeyValuePair<string, Value>>(row.GetPropertyCount());
        foreach (var attribute in row.EnumerateObject())
            attributes.Add(new(Shared(attribute.Name, texts), ReadValue(attribute, texts)));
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

    private static Value ReadValue(JsonProperty attribute, HashSet<string> texts) => attribute.Value.ValueKind switch
    {
        JsonValueKind.String => (Value)Shared(attribute.Value.GetString()!, texts),
        JsonValueKind.Number when attribute.Value.TryGetDecimal(out decimal number) => number,
        _ => throw new JsonException($"'{attribute.Name}' is neither a text nor a number."),
    };

    private static string Shared(string text, HashSet<string> texts)
    {
        if (texts.TryGetValue(text, out string? known))
            return known;
        texts.Add(text);
        return text;
    }
}
