using System.Globalization;
using System.Runtime.InteropServices;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const string Unknown = "NA";
    private const string StoreSetting = "RateUsURL_google";

    private sealed partial class Shared
    {
        public Func<bool>? IsCloudReachable;
    }

    public string AppVersion => KeyManager.Instance.Version;

    public string PlatForm => KeyManager.Instance.GetFieldValue_string("PlatForm", "Google");

    /// <summary>The game's page in the store; empty unless the settings name an HTTPS address, as no other can be opened.</summary>
    public string RateUsURL => KeyManager.Instance.GetFieldValue_string(StoreSetting, "") is { Length: > 0 } address
        ? address.StartsWith("https://", StringComparison.OrdinalIgnoreCase) ? address : KeyManager.Instance.Refuse(StoreSetting, "")
        : "";

    /// <summary>The advertising id; empty until the adverts have asked for it.</summary>
    public string GAID { get; set; } = "";

    /// <summary>The cloud's answer to <see cref="isInternetAvailable"/>.</summary>
    public static Func<bool>? IsCloudReachable
    {
        get => Static.IsCloudReachable;
        set => Static.IsCloudReachable = value;
    }

    /// <summary>
    /// Whether the cloud back end can be reached; the embedded one always can. Before a request to the web server ask
    /// <see cref="WebServer.IsReachable"/>.
    /// </summary>
    public bool isInternetAvailable() => IsCloudReachable?.Invoke() ?? true;

    /// <summary>The present time for comparisons with <see cref="GetEventCompletionTime"/>.</summary>
    public DateTime GetCurrentTime() => IpAddressManager.instance.GetCurrentServerTime();

    /// <summary>The end of a timed event in universal time; now, if it is missing or not a date.</summary>
    /// <param name="event_ServerCompleteTime">The end as the server named it.</param>
    /// <param name="event_UnbiasedCompleteTime">The preference that holds the end on the device's clock.</param>
    public DateTime GetEventCompletionTime(string event_ServerCompleteTime, string event_UnbiasedCompleteTime)
    {
        string text = IpAddressManager.instance.isLocalTimeUsed ? World.Preferences.GetString(event_UnbiasedCompleteTime) : event_ServerCompleteTime;
        return StoredTime.Read(text) ?? GetCurrentTime();
    }

    /// <summary>
    /// The time that a restored event has left; zero or less when it is over. On the device's clock it is at most
    /// <see cref="Constants.TournamentRuntimeInHours"/>, so that setting the clock back does not stretch the event.
    /// </summary>
    /// <inheritdoc cref="GetEventCompletionTime"/>
    public TimeSpan RestoreEventTime(string event_ServerCompleteTime, string event_UnbiasedCompleteTime)
    {
        var remaining = GetEventCompletionTime(event_ServerCompleteTime, event_UnbiasedCompleteTime) - GetCurrentTime();
        var longest = TimeSpan.FromHours(Constants.TournamentRuntimeInHours);
        if (!IpAddressManager.instance.isLocalTimeUsed || remaining <= longest)
            return remaining;
        World.Preferences.SetString(event_UnbiasedCompleteTime, StoredTime.Write(World.UtcNow + longest));
        return longest;
    }

    /// <summary>Opens the store page. The player counts as having rated only if it did open.</summary>
    public void OpenApplicationReviewPage()
    {
        if (World.Web.Open(RateUsURL))
            World.Preferences.SetInt(StoredKeys.RateUsDone, 1);
    }

    /// <summary>Sends a review comment that is not blank, once.</summary>
    /// <param name="Comment">Sent as it is.</param>
    /// <param name="then">Told whether the server took it; not called for a comment that is not sent at all.</param>
    public void CallCommnetFunc(string Comment, Action<bool>? then = null)
    {
        if (IpAddressManager.instance.blockLoggingData || string.IsNullOrWhiteSpace(Comment))
            return;
        WebServer.SendReview(
        [
            new("AppVersion", AppVersion),
            new("OS", RuntimeInformation.OSDescription),
            new("platform", PlatForm),
            new("Model", $"Desktop {RuntimeInformation.OSArchitecture}"),
            new("isPaying", World.Preferences.GetInt(StoredKeys.PurchaseStatus).ToString(CultureInfo.InvariantCulture)),
            new("Comment", Comment),
            new("appname", "Tundrelle"),
        ], answer => then?.Invoke(answer.IsSuccess));
    }

    /// <summary>Sends the record of the install campaign, or with true the player's id for a record that was accepted before.</summary>
    [Dormant("no install campaign is reported")]
    public IEnumerator<Wait> SendCampaignDataWithDelay(bool updateUniqueId)
    {
        yield return Constants.halfSecDelay;
        if (IpAddressManager.instance.blockLoggingData || GAID.Length == 0)
            yield break;
        KeyValuePair<string, string>[] campaign = updateUniqueId ? [] :
        [
            new("targeturl", World.Preferences.GetString(StoredKeys.FacebookTargetUrl, Unknown)),
            new("ref", World.Preferences.GetString(StoredKeys.FacebookRef, Unknown)),
            new("url", World.Preferences.GetString(StoredKeys.FacebookUrl, Unknown)),
            new("version", AppVersion),
            new("platform", PlatForm),
        ];
        WebServer.SendCampaign([new("advertisingid", GAID), .. campaign, new("uniqueid", updateUniqueId ? uniqueId : Unknown)], answer =>
        {
            // 1: the record was accepted and its id is due. 2: nothing is left to send.
            if (answer.IsSuccess)
                World.Preferences.SetInt(StoredKeys.FetchDeferredAppLinkData, answer.Text == "true" && !updateUniqueId ? 1 : 2);
        });
    }
}
