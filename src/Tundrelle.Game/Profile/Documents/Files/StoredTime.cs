using System.Globalization;

namespace Tundrelle.Game.Profile;

/// <summary>Dates in documents and preferences. They use the invariant culture, so a change of the device's format cannot affect them.</summary>
public static class StoredTime
{
    public static DateTime LocalNow => World.Current.UtcNow.ToLocalTime();

    public static string Write(DateTime time) => time.ToString(CultureInfo.InvariantCulture);

    /// <returns>Null for a missing or unreadable text.</returns>
    public static DateTime? Read(string? text)
        => DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time) ? time : null;
}
