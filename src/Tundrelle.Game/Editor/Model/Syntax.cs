using System.Globalization;

namespace Tundrelle.Game.Editor.Model;

/// <summary>How a value is written in a text field.</summary>
/// <param name="Parse">Throws a <see cref="FormatException"/> that says what is wrong with the text.</param>
/// <param name="Example">Shown beside the field.</param>
public sealed record Syntax<T>(Func<T, string> Format, Func<string, T> Parse, string Example = "");

/// <summary>The syntaxes that most fields use.</summary>
public static class Syntax
{
    /// <summary>Any text that a level file can hold.</summary>
    public static Syntax<string> Text { get; } = new(
        static text => text,
        static text => text.All(System.Xml.XmlConvert.IsXmlChar) ? text : throw new FormatException("a level cannot hold one of these characters"));

    /// <param name="whenEmpty">What an empty field stands for; without it an empty field is a fault.</param>
    public static Syntax<int> Number(int min = 0, int max = int.MaxValue, int? whenEmpty = null) => new(
        static number => number.ToString(CultureInfo.InvariantCulture),
        text => string.IsNullOrWhiteSpace(text) && whenEmpty is { } usual ? usual : ParseNumber(text, min, max));

    /// <summary>An empty field is null.</summary>
    public static Syntax<int?> Optional(int min = 0, int max = int.MaxValue) => new(
        static number => number?.ToString(CultureInfo.InvariantCulture) ?? "",
        text => string.IsNullOrWhiteSpace(text) ? null : ParseNumber(text, min, max));

    /// <summary>Whole numbers, such as "3,5" or, with another separator, "3/5".</summary>
    public static Syntax<IReadOnlyList<int>> Numbers(string example, int min = 0, int max = int.MaxValue, char separator = ',')
        => List(Number(min, max), separator, example);

    /// <summary>An empty field is an empty list. Lists nest: "2-5@3" is a list of lists.</summary>
    public static Syntax<IReadOnlyList<T>> List<T>(Syntax<T> item, char separator, string example) => new(
        items => string.Join(separator, items.Select(item.Format)),
        text => string.IsNullOrWhiteSpace(text) ? [] : [.. text.Split(separator).Select(ParseItem(item))],
        example);

    private static Func<string, T> ParseItem<T>(Syntax<T> item)
        => text => string.IsNullOrWhiteSpace(text) ? throw new FormatException("an item of the list is empty") : item.Parse(text);

    private static int ParseNumber(string text, int min, int max)
    {
        if (!int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
            throw new FormatException(string.IsNullOrWhiteSpace(text) ? "a number is needed" : $"\"{text}\" is not a whole number");
        if (number < min || number > max)
            throw new FormatException(max == int.MaxValue ? $"{number} is below {min}" : $"{number} is not in {min} to {max}");
        return number;
    }
}
