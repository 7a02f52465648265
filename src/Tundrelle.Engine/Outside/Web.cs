namespace Tundrelle.Engine.Outside;

/// <summary>A world's access to the browser and to HTTP. It refuses addresses that are not safe, wherever they came from.</summary>
public sealed class Web
{
    private const string PageFolder = "Pages/";

    private readonly World _world;
    private readonly IBrowser _browser;
    private readonly IHttp _http;
    private readonly InboxLine _line;

    internal Web(World world)
    {
        _world = world;
        _browser = world.Options.Browser ?? new RecordingBrowser();
        _http = world.Options.Http ?? new RecordingHttp();
        _line = world.Inbox.OpenLine();
    }

    /// <summary>The player wants nothing to be sent. It is then as if the device had no network.</summary>
    public bool IsRefused { get; set; }

    /// <summary>The device has a network, and the game may use it. Asking sends nothing.</summary>
    public bool IsReachable => !IsRefused && _http.IsReachable;

    /// <summary>Shows an HTTPS address in the player's browser. Any other text opens nothing.</summary>
    /// <returns>Whether it was opened.</returns>
    public bool Open(string? address)
        => Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttps && _browser.Open(uri);

    /// <summary>Whether the game ships a page of that name.</summary>
    public bool HasPage(string name) => _world.Content.Files.Has(PageFolder + name);

    /// <summary>Shows a page that ships with the game: "privacy" is <c>content/data/Pages/privacy.html</c>.</summary>
    /// <returns>Whether it was opened.</returns>
    public bool OpenPage(string name)
        => _world.Content.Files.FileOf(PageFolder + name) is { } file
            && file.EndsWith(".html", StringComparison.OrdinalIgnoreCase)
            && _browser.Open(new Uri(Path.GetFullPath(file)));

    /// <summary>
    /// Sends a request; the answer comes through the <see cref="Inbox"/>. Only HTTPS is sent, and HTTP to this machine.
    /// Other addresses fail.
    /// </summary>
    public void Send(WebRequest request, Action<WebAnswer> then)
    {
        if (!IsRefused && IsAllowed(request.Address))
            _line.Ask(_ => _http.Send(request), static _ => WebAnswer.Failed, then);
        else
            Refuse(then);
    }

    /// <summary>Answers a request that cannot be sent, in order with those that were.</summary>
    public void Refuse(Action<WebAnswer> then) => _line.Post(() => then(WebAnswer.Failed));

    public static bool IsAllowed(Uri address)
        => address.IsAbsoluteUri && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback);
}
