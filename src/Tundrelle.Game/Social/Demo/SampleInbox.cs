using System.Text.Json.Nodes;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Social.Demo;

/// <summary>The requests that wait in the sample network. They are kept in a preference, as their ids: "number friend kind".</summary>
internal static class SampleInbox
{
    private const string Key = "SampleNetwork_Inbox";

    private static Preferences Preferences => World.Current.Preferences;

    private static IEnumerable<string> Ids
    {
        get => Preferences.GetString(Key).Split(',', StringSplitOptions.RemoveEmptyEntries);
        set => Preferences.SetString(Key, string.Join(',', value));
    }

    /// <summary>The first login finds three lives and two pleas.</summary>
    public static void FillOnce()
    {
        if (Preferences.Has(Key))
            return;
        foreach (var (index, friend) in SampleFriend.All.Take(5).Index())
            Add(friend.Id, index % 2 == 0 ? RequestKind.SendLife : RequestKind.AskLife);
    }

    public static void Add(string friendId, RequestKind kind) => Ids = Ids.Append($"{Preferences.AddInt("SampleNetwork_Requests")} {friendId} {kind.Data}");

    public static void Delete(string requestId) => Ids = Ids.Where(id => id != requestId);

    public static IEnumerable<JsonNode> Entries() =>
        from id in Ids
        let words = id.Split(' ')
        where words.Length == 3
        join friend in SampleFriend.All on words[1] equals friend.Id
        select new JsonObject { ["id"] = id, ["from"] = SampleNetwork.Entry(friend.Id, friend.Name), ["data"] = words[2] };
}
