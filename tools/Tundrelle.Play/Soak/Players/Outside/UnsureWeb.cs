using System.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Outside;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>Web servers that answer with anything: what was asked for, an error page, rubbish, or nothing.</summary>
internal sealed class UnsureWeb(Trouble trouble, Chance chance, Func<DateTime> clock) : IHttp
{
    private static readonly string[] s_texts = ["", "true", "false", "{}", "[]", "null", "0", "-1", "<html><body>502 Bad Gateway</body></html>", "{\"a\":"];

    public bool IsReachable => !trouble.IsDown(Port.Web);

    public Task<WebAnswer> Send(WebRequest request) => Task.FromResult(trouble.Hits(Port.Web) ? Failure() : Answer());

    private WebAnswer Answer() => chance.Range(0, 4) switch
    {
        0 => WebAnswer.Ok(chance.Pick(s_texts)),
        1 => new(200, [.. Enumerable.Range(0, chance.Range(1, 400)).Select(_ => (byte)chance.Range(0, 256))]),
        2 => WebAnswer.Ok("true"),
        _ => WebAnswer.Ok(clock().ToString("yyyy-MM-dd HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture)),
    };

    private WebAnswer Failure() => chance.Coin() ? WebAnswer.Failed : new(chance.Pick([301, 403, 404, 500, 503]), Encoding.UTF8.GetBytes(chance.Pick(s_texts)));
}
