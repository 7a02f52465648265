using Tundrelle.Engine.Outside;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Services;

public enum MailAnswer
{
    Sent,

    /// <summary>The mail service answered, but did not confirm.</summary>
    Refused,
    ConnectionError,
}

/// <summary>
/// The client of the maker's web server, whose host is the setting "WebHost". Every request is answered once, in a later step.
/// Without a host nothing is sent: the server time is the world's clock, and all other requests fail.
/// </summary>
public static class WebServer
{
    private const string HostSetting = "WebHost";
    private const string OfferTimePage = "/pelgames2/pelapi/GetServerTime.php";

    /// <summary>After this an erasure uses the device's clock, which must happen before its form times out.</summary>
    private static readonly TimeSpan s_erasureTimeLimit = TimeSpan.FromSeconds(5);

    private sealed class Shared
    {
        public bool HasWarned;
    }

    /// <summary>A host is set and the device has a network.</summary>
    public static bool IsReachable => Host is not null && World.Current.Web.IsReachable;

    public static bool HasHost => Host is not null;

    private static Uri? Host
    {
        get
        {
            string host = KeyManager.Instance.GetFieldValue_string(HostSetting, "");
            if (host.Length == 0)
                return null;
            return Uri.TryCreate(host.Contains("://") ? host : "https://" + host, UriKind.Absolute, out var address)
                && Web.IsAllowed(address) && address.PathAndQuery == "/"
                ? address : KeyManager.Instance.Refuse<Uri?>(HostSetting, null);
        }
    }

    /// <summary>The time from which the erasure of a player's data counts; null when the request failed.</summary>
    public static void GetServerTime(Action<DateTime?> then) => GetTime("/pelgames2/tundrelle/tdl_api/GetServerTime.php", then, s_erasureTimeLimit);

    /// <summary>The time from which a server offer counts; null, with one warning for the operator, when the request failed.</summary>
    public static void GetOfferTime(Action<DateTime?> then) => GetTime(OfferTimePage, time =>
    {
        var state = World.Current.Shared<Shared>();
        if (time is null && IsReachable && !state.HasWarned)
        {
            state.HasWarned = true;
            World.Current.Log.Warn($"No server offer can begin: the server of '{HostSetting}' does not tell the time at {OfferTimePage}.");
        }
        then(time);
    });

    /// <summary>Has the server compose a picture of two players for sharing.</summary>
    public static void RequestShareImage(string type, string playerId, string friendId, Action<WebAnswer> then)
        => Send($"/serverdata/tundrelle/image-post.php?type={Uri.EscapeDataString(type)}"
            + $"&fbid1={Uri.EscapeDataString(playerId)}&fbid2={Uri.EscapeDataString(friendId)}", null, then);

    public static void SendVerificationMail(string email, Action<MailAnswer> then) => SendMail("/aws/mail/email.php", email, then);

    public static void SendPasswordMail(string email, Action<MailAnswer> then) => SendMail("/aws/mail/forgotpsw.php", email, then);

    public static void SendReview(KeyValuePair<string, string>[] form, Action<WebAnswer> then)
        => Send("/pelgames/support/pelproducts/userreview.php", form, then);

    public static void SendCampaign(KeyValuePair<string, string>[] form, Action<WebAnswer> then)
        => Send("/pelgames/tundrelle/tdl_api/insertfbcampaign.php", form, then);

    private static void GetTime(string path, Action<DateTime?> then, TimeSpan? limit = null)
        => Send(path, null, answer => then(Host is null ? World.Current.UtcNow : answer.IsSuccess ? StoredTime.Read(answer.Text.Trim()) : null), limit);

    private static void SendMail(string path, string email, Action<MailAnswer> then) => Send(path, [new("mailid", email)], answer =>
        then(!answer.IsSuccess ? MailAnswer.ConnectionError
            : answer.Text.Contains("true", StringComparison.OrdinalIgnoreCase) ? MailAnswer.Sent : MailAnswer.Refused));

    private static void Send(string path, KeyValuePair<string, string>[]? form, Action<WebAnswer> then, TimeSpan? limit = null)
    {
        if (Host is not { } host)
        {
            World.Current.Web.Refuse(then);
            return;
        }
        var request = new WebRequest(new Uri(host, path), form);
        World.Current.Web.Send(request with { Limit = limit ?? request.Limit }, then);
    }
}
