using System.Globalization;

namespace Tundrelle.Game.Cloud;

/// <summary>Universal time as the tables hold it. These texts sort like the times they stand for.</summary>
public static class ServerTime
{
    private const string Format = "yyyy-MM-dd HH':'mm':'ss";

    public static string Write(DateTime time) => time.ToString(Format, CultureInfo.InvariantCulture);

    public static DateTime? Read(string text)
        => DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : null;
}
