using System.Globalization;

namespace Tundrelle.Content.Sounds;

/// <summary>Reads the numbers of a description.</summary>
internal static class Value
{
    public static float Number(string text)
        => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"'{text}' is not a number");

    public static float Positive(string text) => Number(text) is > 0 and var value
        ? value
        : throw new FormatException($"'{text}' must be more than 0");

    public static int Count(string text) => int.TryParse(text, out int count) && count > 0
        ? count
        : throw new FormatException($"'{text}' is no count");

    /// <summary>Descriptions give times in milliseconds; all else is in seconds.</summary>
    public static float Time(string text) => Number(text) is >= 0 and var value
        ? value / 1000
        : throw new FormatException($"'{text}': a time is never negative");
}
