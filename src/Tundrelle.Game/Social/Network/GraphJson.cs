using System.Text.Json;
using System.Xml;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Social.Network;

/// <summary>Reads the network's answers. An entry that lacks what it needs is left out.</summary>
internal static class GraphJson
{
    /// <returns>Null for an invalid answer.</returns>
    public static PlayingFriendsData? Person(string json) => Parse(json) is { } members ? PersonOf(members) : null;

    /// <returns>Null for an invalid answer.</returns>
    public static List<PlayingFriendsData>? Friends(string json)
        => Parse(json) is { } members ? [.. Entries(members).Select(PersonOf).OfType<PlayingFriendsData>()] : null;

    public static List<AppRequestsData> Requests(string json) => [.. Entries(Parse(json) ?? []).Select(RequestOf).OfType<AppRequestsData>()];

    public static bool IsPosted(string json) => Parse(json)?.ContainsKey("cancelled") == false;

    private static Dictionary<string, JsonElement>? Parse(string json)
    {
        try
        {
            var members = JsonTexts.Members(json);
            return members.ContainsKey("error") ? null : members;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static IEnumerable<Dictionary<string, JsonElement>> Entries(Dictionary<string, JsonElement> members)
        => members.GetValueOrDefault("data") is { ValueKind: JsonValueKind.Array } list ? list.EnumerateArray().Select(MembersOf) : [];

    private static Dictionary<string, JsonElement> MembersOf(JsonElement value) => value.ValueKind == JsonValueKind.Object ? JsonTexts.Members(value) : [];

    private static PlayingFriendsData? PersonOf(Dictionary<string, JsonElement> members)
        => Text(members, "id") is { Length: > 0 } id ? new(id, Text(members, "name")) : null;

    private static AppRequestsData? RequestOf(Dictionary<string, JsonElement> members)
        => Text(members, "id") is { Length: > 0 } id && PersonOf(MembersOf(members.GetValueOrDefault("from"))) is { } sender
            ? new(id, sender.id, Text(members, "data"), sender.name) : null;

    /// <summary>Without the characters that neither a label nor the player's XML documents could hold.</summary>
    private static string Text(Dictionary<string, JsonElement> members, string name)
        => string.Concat((JsonTexts.Text(members.GetValueOrDefault(name)) ?? "").Where(static c => !char.IsControl(c) && XmlConvert.IsXmlChar(c)));
}
