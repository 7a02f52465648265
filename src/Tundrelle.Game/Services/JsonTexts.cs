using System.Text.Json;

namespace Tundrelle.Game.Services;

/// <summary>Reads JSON objects that people edit by hand: the settings and the remote configuration.</summary>
internal static class JsonTexts
{
    private static readonly JsonDocumentOptions s_lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>The members of a JSON object. Of two with the same name the first counts.</summary>
    /// <exception cref="JsonException">The text is not a JSON object.</exception>
    public static Dictionary<string, JsonElement> Members(string json)
    {
        using var document = JsonDocument.Parse(json.TrimStart('\uFEFF'), s_lenient);
        return document.RootElement.ValueKind == JsonValueKind.Object ? Members(document.RootElement.Clone()) : throw new JsonException();
    }

    public static Dictionary<string, JsonElement> Members(JsonElement jsonObject)
    {
        var members = new Dictionary<string, JsonElement>();
        foreach (var member in jsonObject.EnumerateObject())
        {
            if (Readable(() => member.Name) is { } name)
                members.TryAdd(name, member.Value);
        }
        return members;
    }

    /// <summary>A string, number or boolean as text; null for anything else.</summary>
    public static string? Text(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => Readable(value.GetString),
        JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => value.GetRawText(),
        _ => null,
    };

    /// <summary>Null for a text with half a surrogate pair: it is valid JSON, but cannot be read.</summary>
    private static string? Readable(Func<string?> text)
    {
        try
        {
            return text();
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }
}
