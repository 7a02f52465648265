using System.Text.Json;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Social;

namespace Tundrelle.Game.Tests.Social;

/// <summary>A network that asks the player nothing, records what it is sent, and never deletes a request.</summary>
internal sealed class FakeNetwork : ISocialNetwork
{
    private InboxLine? _line;

    public bool IsLoggedIn { get; set; }

    public IReadOnlyList<string> Permissions => ["public_profile", "user_friends"];

    /// <summary>False: the player cancels every dialog.</summary>
    public bool Agrees { get; set; } = true;

    /// <summary>This many requests are taken; all later ones fail.</summary>
    public int RequestsTaken { get; set; } = int.MaxValue;

    /// <summary>The answers by path.</summary>
    public Dictionary<string, string> Answers { get; } = new() { ["/me"] = """{"id":"me","name":"Ann Lee"}""" };

    public List<(string Data, IReadOnlyList<string> Ids)> Requests { get; } = [];

    public List<string> Deleted { get; } = [];

    public List<SharedLink> Shares { get; } = [];

    /// <summary>Each friend's id is also their name.</summary>
    public FakeNetwork WithFriends(params IEnumerable<string> ids)
    {
        Answers["/me/friends"] = JsonSerializer.Serialize(new { data = ids.Select(static id => new { id, name = id }) });
        return this;
    }

    /// <param name="requests">Each as "id sender data".</param>
    public FakeNetwork WithInbox(params string[] requests)
    {
        Answers["/me/apprequests"] = JsonSerializer.Serialize(new
        {
            data = requests.Select(static text => text.Split(' ')).Select(static words => new { id = words[0], from = new { id = words[1], name = words[1] }, data = words[2] }),
        });
        return this;
    }

    public void Initialize(Action done) => (_line = World.Current.Inbox.OpenLine()).Post(done);

    public void LogIn(IReadOnlyList<string> permissions, Action done)
    {
        IsLoggedIn = Agrees;
        _line!.Post(done);
    }

    public void LogOut() => IsLoggedIn = false;

    public void Refresh() { }

    public void Activate() { }

    public void Graph(GraphMethod method, string path, Action<GraphAnswer> done)
    {
        if (method == GraphMethod.Delete)
            Deleted.Add(path);
        _line!.Post(() => done(new(Answers.GetValueOrDefault(path, ""), path.EndsWith("/picture", StringComparison.Ordinal) ? UserAvatar.PictureOf(1) : null)));
    }

    public void SendRequest(string title, string message, string data, IReadOnlyList<string> ids, Action<SentRequest?> done)
    {
        Requests.Add((data, ids));
        _line!.Post(() => done(Requests.Count <= RequestsTaken ? new("request", ids) : null));
    }

    public void Share(SharedLink link, Action<string> done)
    {
        Shares.Add(link);
        _line!.Post(() => done(Agrees ? "{}" : """{"cancelled":false}"""));
    }

    public void FetchAppLink(Action<AppLink> done) => _line!.Post(() => done(new()));
}
