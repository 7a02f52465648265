using System.Globalization;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud.Offers;

/// <summary>The day on which an offer was chosen, as the range key of its rows and in the profile row.</summary>
public static class OfferDates
{
    public const string None = "NA";

    private const int DefaultCapDays = 14;

    public static string Today => Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static DateTime Now => IpAddressManager.instance.GetCurrentServerTime();

    /// <summary>A text that is not a date counts as the earliest one.</summary>
    public static DateTime Read(string date) => StoredTime.Read(date) ?? DateTime.MinValue;

    /// <summary>Whether the day lies so far back that another offer may be chosen. One as far ahead was chosen while the clock was fast.</summary>
    public static bool IsBeyondCap(string date) => Math.Abs((Now - Read(date)).TotalDays) > World.Current.Preferences.GetInt(StoredKeys.LimitedOfferCapLimit, DefaultCapDays);
}
