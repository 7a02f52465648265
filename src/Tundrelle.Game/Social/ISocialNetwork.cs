using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Social;

public enum GraphMethod
{
    Get,
    Delete,
}

/// <summary>The answer to a graph request: JSON text, or a picture. With neither it failed or was cancelled.</summary>
public sealed record GraphAnswer(string Text = "", Picture? Texture = null);

/// <summary>A request that the network has taken, and those of the recipients whom it reaches.</summary>
public sealed record SentRequest(string RequestId, IReadOnlyList<string> Recipients);

/// <summary>A post that links to the game.</summary>
public sealed record SharedLink(string Title, string Message, string ContentUrl, string PhotoUrl);

/// <summary>The link of the campaign through which the game was installed; all empty without one.</summary>
public sealed record AppLink(string Ref = "", string TargetUrl = "", string Url = "");

/// <summary>The client of a social network. Every callback comes exactly once, on the game's thread and never inside the call.</summary>
public interface ISocialNetwork
{
    bool IsLoggedIn { get; }

    /// <summary>What the logged-in player has allowed the game to read.</summary>
    IReadOnlyList<string> Permissions { get; }

    /// <summary>Comes before every other call.</summary>
    void Initialize(Action done);

    /// <summary>Asks the player to log in. <see cref="IsLoggedIn"/> tells how it ended.</summary>
    void LogIn(IReadOnlyList<string> permissions, Action done);

    void LogOut();

    /// <summary>Renews the session of a returning player.</summary>
    void Refresh();

    /// <summary>Reports that the game is in the foreground.</summary>
    void Activate();

    /// <param name="path">"/me", "/me/friends", "/me/apprequests", "/ID/picture", or the id of a request to delete.</param>
    void Graph(GraphMethod method, string path, Action<GraphAnswer> done);

    /// <param name="done">Gets null when nothing was sent.</param>
    void SendRequest(string title, string message, string data, IReadOnlyList<string> ids, Action<SentRequest?> done);

    /// <param name="done">Gets a JSON object, which has the member "cancelled" or "error" when nothing was posted.</param>
    void Share(SharedLink link, Action<string> done);

    void FetchAppLink(Action<AppLink> done);
}
