using System.Globalization;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>The player's request to have their data erased. The device stores it only after the cloud has.</summary>
public static class ErasureRequest
{
    public const string StatusKey = StoredKeys.DeleteRequestStatus, DeadlineKey = StoredKeys.DeleteRequestTimestamp;

    private const int GraceDays = 7;

    /// <summary>The preference that is set for a deadline that came from the cloud: to 2 once it has been put off.</summary>
    private const string FromElsewhereKey = "delete_request_elsewhere";

    /// <summary>Any client can write the cloud's rows: whatever they say, the player has this long to cancel a request from another device.</summary>
    private static readonly TimeSpan s_leastNotice = TimeSpan.FromDays(1);

    /// <summary>For a player who comes back after such a deadline.</summary>
    private static readonly TimeSpan s_lastNotice = TimeSpan.FromMinutes(10);

    /// <summary>Null while no erasure is pending.</summary>
    public static DateTime? Deadline
    {
        get => UnixTimeStampToDateTime(World.Current.Preferences.GetString(DeadlineKey));
        set
        {
            World.Current.Preferences.SetInt(StatusKey, value is null ? 0 : 1);
            World.Current.Preferences.SetString(DeadlineKey, value is { } time ? GetTimeStampFromDateTime(time) : "NULL");
            World.Current.Preferences.Delete(FromElsewhereKey);
        }
    }

    /// <summary>The request was not made on this device.</summary>
    public static bool IsFromElsewhere => World.Current.Preferences.Has(FromElsewhereKey);

    /// <summary>23:59 on the seventh day after that date.</summary>
    public static DateTime DeadlineFrom(DateTime now) => now.Date + new TimeSpan(GraceDays, 23, 59, 0);

    public static string GetTimeStampFromDateTime(DateTime time) => time.ToUnixSeconds().ToString(CultureInfo.InvariantCulture);

    /// <returns>Null for anything but digits, such as the "NULL" and "NA" that stand for no time.</returns>
    public static DateTime? UnixTimeStampToDateTime(string text)
        => uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out uint seconds) ? DateTime.UnixEpoch.AddSeconds(seconds) : null;

    /// <summary>The server's time, or the device's when the server gives none.</summary>
    public static void GetTime(Action<DateTime> then) => WebServer.GetServerTime(time => then(time ?? World.Current.UtcNow));

    /// <summary>Takes over a request from the cloud.</summary>
    public static void Adopt(DateTime deadline, DateTime now) => TakeOver(deadline > now + s_leastNotice ? deadline : now + s_leastNotice, 1);

    /// <summary>Puts a request from the cloud off until the player has seen the notice.</summary>
    public static void PutOff(DateTime now) => TakeOver(now + s_lastNotice, 2);

    /// <summary>The player sees the notice. A request that was put off for that is not put off again.</summary>
    public static void OnNoticeShown()
    {
        if (World.Current.Preferences.GetInt(FromElsewhereKey) == 2)
            World.Current.Preferences.Delete(FromElsewhereKey);
    }

    /// <param name="then">Told whether the request is stored.</param>
    public static void Make(Action<bool> then) => GetTime(now =>
    {
        var deadline = DeadlineFrom(now);
        DataBaseManager.instance.UpdateDeleteReqData_DeleteTable(deadline, StoreOnSuccess(deadline, then));
    });

    /// <param name="then">Told whether the request is withdrawn. While the data is being erased it is too late for that.</param>
    public static void Cancel(Action<bool> then)
    {
        if (DataErasure.instance.IsErasing)
            CloudLink.Current.Post(() => then(false));
        else
            DataBaseManager.instance.DeleteRecordFrom_DeleteReqTable(StoreOnSuccess(null, then));
    }

    /// <summary>A request stays with the account that made it, whose profile row brings the deadline back at its next login.</summary>
    internal static void OnUserChanged()
    {
        if (!CloudLink.Current.HasGuestIds)
            Deadline = null;
    }

    private static void TakeOver(DateTime deadline, int notices)
    {
        Deadline = deadline;
        World.Current.Preferences.SetInt(FromElsewhereKey, notices);
    }

    private static Action<RequestStatus> StoreOnSuccess(DateTime? deadline, Action<bool> then) => status =>
    {
        if (status == RequestStatus.Success)
            Deadline = deadline;
        then(status == RequestStatus.Success);
    };
}
