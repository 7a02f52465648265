using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Social;

/// <summary>Somebody in the social network. Their name is outside input: labels get it through <see cref="Label.Literal"/>.</summary>
public abstract class Person(string id, string name)
{
    public string id { get; } = id;

    public string name { get; } = name;

    /// <summary>Null until the picture is downloaded.</summary>
    public Picture? sprite { get; set; }

    public string FirstName => FirstWordOf(name);

    public static string FirstWordOf(string name) => name.Trim().Split(' ')[0];
}

/// <summary>A friend who plays the game, or the player's own entry.</summary>
public sealed class PlayingFriendsData(string id, string name) : Person(id, name)
{
    /// <summary>0 until the cloud has found the friend's profile.</summary>
    public int LastUnlockedLevel { get; set; }

    /// <summary>The friend's player id in the cloud; empty until their profile is found.</summary>
    public string uniqueId { get; set; } = "";
}

/// <summary>A friend who does not play yet.</summary>
public sealed class InvitableFriendsData(string id, string name) : Person(id, name);

/// <summary>A request in the player's inbox.</summary>
/// <param name="data">Holds the <see cref="RequestKind.Data"/> of its kind.</param>
public sealed record AppRequestsData(string request_id, string sender_uid, string data, string senderName)
{
    public bool Is(RequestKind kind) => data.Contains(kind.Data, StringComparison.Ordinal);
}

/// <summary>What one player can send to another.</summary>
/// <param name="Message">Follows the sender's first name.</param>
public sealed record RequestKind(string Data, string Title, string Message)
{
    public static readonly RequestKind SendLife = new("send_life", "Send Life!", " Sent You A Life In Tundrelle!");
    public static readonly RequestKind AskLife = new("ask_life", "Ask Life!", " has asked you to send life. True friend always helps!");
    public static readonly RequestKind Invite = new("invite", "Invite Friends!", " has invited you to play Tundrelle!");
}
