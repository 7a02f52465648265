namespace Tundrelle.Engine.Outside;

/// <summary>A GET request, or with a form a POST request.</summary>
public sealed record WebRequest(Uri Address, IReadOnlyList<KeyValuePair<string, string>>? Form = null)
{
    public TimeSpan Limit { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>A longer answer fails.</summary>
    public int MostBytes { get; init; } = 8 << 20;
}

/// <param name="Status">The HTTP status; 0 when no answer came.</param>
public sealed record WebAnswer(int Status, byte[] Body)
{
    /// <summary>No connection, no answer in time, or an address that is not allowed.</summary>
    public static WebAnswer Failed { get; } = new(0, []);

    public bool IsSuccess => Status is >= 200 and < 300;

    public string Text => System.Text.Encoding.UTF8.GetString(Body);

    public static WebAnswer Ok(string text) => new(200, System.Text.Encoding.UTF8.GetBytes(text));
}

/// <summary>The port for HTTP. The game uses it through <see cref="World.Web"/>.</summary>
public interface IHttp
{
    /// <summary>The device has a network. Asking sends nothing.</summary>
    bool IsReachable { get; }

    /// <summary>Returns at once. The task ends within the request's limit and may fail.</summary>
    Task<WebAnswer> Send(WebRequest request);
}
