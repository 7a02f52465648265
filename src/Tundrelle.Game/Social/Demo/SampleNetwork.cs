using System.Text.Json.Nodes;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Avatar;

namespace Tundrelle.Game.Social.Demo;

/// <summary>The social network of --demo. Nothing leaves the device: its session is a few preferences, and its friends are samples.</summary>
internal sealed class SampleNetwork(World world) : ISocialNetwork
{
    public const string PlayerName = "Sam (sample)";

    private const int PlayerAvatar = 24;
    private const string SessionKey = "SampleNetwork_Session";
    private const string AccountKey = "SampleNetwork_Account";

    /// <summary>This many of the friends who are asked for a life send one.</summary>
    private const int HelpfulFriends = 3;

    private readonly InboxLine _line = world.Inbox.OpenLine();

    public string AccountId => world.Preferences.GetString(AccountKey);

    public bool IsLoggedIn => world.Preferences.Has(SessionKey);

    public IReadOnlyList<string> Permissions => IsLoggedIn ? ["public_profile", "user_friends"] : [];

    public static JsonNode Entry(string id, string name) => new JsonObject { ["id"] = id, ["name"] = name };

    public void Initialize(Action done) => _line.Post(done);

    public void LogIn(IReadOnlyList<string> permissions, Action done) => SampleSheet.AskToLogIn(PlayerName, PlayerAvatar, isConfirmed =>
    {
        if (isConfirmed)
            OpenSession();
        _line.Post(done);
    });

    /// <summary>Logs in without asking.</summary>
    public void OpenSession()
    {
        // Each installation has its own account, or all who try the demo on one back end would share a profile.
        if (!world.Preferences.Has(AccountKey))
            world.Preferences.SetString(AccountKey, $"sample-{world.UtcNow.Ticks}-{world.Inbox.Chance.Range(0, int.MaxValue)}");
        world.Preferences.SetInt(SessionKey, 1);
        SampleInbox.FillOnce();
        Refresh();
    }

    public void LogOut() => world.Preferences.Delete(SessionKey);

    public void Refresh()
    {
        if (UserProfile.instance is not null)
            SampleFriend.WriteRows();
    }

    /// <summary>The sample network keeps no statistics.</summary>
    public void Activate() { }

    public void Graph(GraphMethod method, string path, Action<GraphAnswer> done)
    {
        if (method == GraphMethod.Delete)
            SampleInbox.Delete(path);
        var answer = path.Split('/') switch
        {
            ["", "me"] => new(Entry(AccountId, PlayerName).ToJsonString()),
            ["", "me", "friends"] => List(SampleFriend.All.Select(static friend => Entry(friend.Id, friend.Name))),
            ["", "me", "apprequests"] => List(SampleInbox.Entries()),
            ["", var id, "picture"] => new(Texture: UserAvatar.PictureOf(AvatarOf(id))),
            _ => new GraphAnswer(),
        };
        _line.Post(() => done(answer));
    }

    public void SendRequest(string title, string message, string data, IReadOnlyList<string> ids, Action<SentRequest?> done)
        => SampleSheet.AskToSend(title, message, [.. ids.Select(AvatarOf)], isConfirmed =>
        {
            if (isConfirmed && data == RequestKind.AskLife.Data)
            {
                foreach (string id in ids.TakeLast(HelpfulFriends))
                    SampleInbox.Add(id, RequestKind.SendLife);
            }
            _line.Post(() => done(isConfirmed ? new("sample-request", ids) : null));
        });

    public void Share(SharedLink link, Action<string> done)
        => SampleSheet.AskToShare(link, isConfirmed => _line.Post(() => done(isConfirmed ? """{"postId":"sample-post"}""" : """{"cancelled":true}""")));

    public void FetchAppLink(Action<AppLink> done) => _line.Post(() => done(new()));

    private static int AvatarOf(string id) => SampleFriend.All.FirstOrDefault(friend => friend.Id == id)?.Avatar ?? PlayerAvatar;

    private static GraphAnswer List(IEnumerable<JsonNode> entries) => new(new JsonObject { ["data"] = new JsonArray([.. entries]) }.ToJsonString());
}
