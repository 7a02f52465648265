using Tundrelle.Engine;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Social;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>A social network with three friends, some requests from them, and answers that may be missing or cut off.</summary>
internal sealed class UnsureFriends(InboxLine line, Trouble trouble, Chance chance) : ISocialNetwork
{
    private const string Friends = """{"data":[{"id":"f1","name":"Ada"},{"id":"f2","name":"Bo"},{"id":"f3"},{"name":"nobody"},7]}""";
    private const string Requests = """
        {"data":[{"id":"r1","data":"sendlife","from":{"id":"f1","name":"Ada"}},{"id":"r2","data":"asklife","from":{"id":"f2","name":"Bo"}},{"id":"r3"}]}
        """;

    public bool IsLoggedIn { get; private set; }

    public IReadOnlyList<string> Permissions => IsLoggedIn ? ["public_profile", "user_friends"] : [];

    public void Initialize(Action done) => line.Post(done);

    public void LogIn(IReadOnlyList<string> permissions, Action done)
    {
        IsLoggedIn = !trouble.Hits(Port.Friends);
        line.Post(done);
    }

    public void LogOut() => IsLoggedIn = false;

    public void Refresh() { }

    public void Activate() { }

    public void Graph(GraphMethod method, string path, Action<GraphAnswer> done)
    {
        string text = path switch
        {
            "/me" => """{"id":"me","name":"Cleo"}""",
            "/me/friends" => Friends,
            "/me/apprequests" => Requests,
            _ => "",
        };
        if (trouble.Hits(Port.Friends))
            text = text[..chance.Range(0, text.Length)];
        line.Post(() => done(new(text)));
    }

    public void SendRequest(string title, string message, string data, IReadOnlyList<string> ids, Action<SentRequest?> done)
    {
        var sent = trouble.Hits(Port.Friends) ? null : new SentRequest("request", ids);
        line.Post(() => done(sent));
    }

    public void Share(SharedLink link, Action<string> done)
    {
        string answer = trouble.Hits(Port.Friends) ? """{"cancelled":true}""" : """{"postId":"1"}""";
        line.Post(() => done(answer));
    }

    public void FetchAppLink(Action<AppLink> done) => line.Post(() => done(new()));
}
