/*
 * Converts text to a boxed value of a requested type, independent of the machine's culture. Read
 * handles the built-in types itself and passes others to a static Parse method that FindParser
 * looks up once and s_parsers caches. Invalid text ends in a FormatException that names what was
 * expected, which the template and style readers record as a fault.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Tundrelle.Engine.Templates;

/// <summary>
/// Reads values as content writes them: numbers with a point, vectors with blanks between their parts, words of enums.
/// Any other type takes part by having a static <c>Parse(string)</c>.
/// </summary>
internal static class ValueText
{
    /// <summary>
    /// A null entry means that the type has no usable Parse, so the failed search is not repeated
    /// either.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Func<string, object>?> s_parsers = new();

    /// <summary>Parses a text as a value of that type.</summary>
    /// <exception cref="FormatException">The text is invalid; the message says what is expected.</exception>
    public static object Read(Type type, string text)
    {
        // A float? is read like a float, and the boxed float can be assigned to it. There is no
        // way to write null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Strings are returned before the trim, so their outer blanks survive.
        if (type == typeof(string))
            return text;
        text = text.Trim();
        if (type == typeof(bool))
            return bool.TryParse(text, out bool flag) ? flag : throw Wrong(text, "true or false");
        // A sign is accepted but no point or group marks: "-3" can be read, "1.0" and "1,000"
        // cannot.
        if (type == typeof(int))
            return int.TryParse(text, CultureInfo.InvariantCulture, out int whole) ? whole : throw Wrong(text, "a whole number");
        if (type == typeof(float))
            return Number(text);
        if (type == typeof(Vector2))
            return new Vector2(Numbers(text, 2));
        if (type == typeof(Vector3))
            return ReadVector3(text);
        if (type == typeof(Vector4))
            return new Vector4(Numbers(text, 4));
        if (type.IsEnum)
            return ReadEnum(type, text);
        return s_parsers.GetOrAdd(type, FindParser) is { } parse
            ? parse(text)
            : throw new FormatException($"a value of type {type.Name} cannot be written in a template");
    }

    /// <summary>Numbers with blanks between them.</summary>
    public static float[] Numbers(string text)
        => text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(Number).ToArray();

    /// <summary>
    /// Repeated blanks count as one separator. Commas do not separate, so "1,2" fails in Number.
    /// </summary>
    private static float[] Numbers(string text, int count)
    {
        float[] numbers = Numbers(text);
        return numbers.Length == count ? numbers : throw Wrong(text, $"{count} numbers with blanks between them");
    }

    /// <summary>The z component is optional.</summary>
    private static Vector3 ReadVector3(string text)
        => Numbers(text) switch
        {
            [var x, var y] => new Vector3(x, y, 0),
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => throw Wrong(text, "2 or 3 numbers with blanks between them"),
        };

    private static float Number(string text)
        => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number : throw Wrong(text, "a number");

    /// <summary>
    /// Besides single names in any case, Enum.TryParse takes names joined by commas: for Axes, "X,
    /// Y" gives 3.
    /// </summary>
    private static object ReadEnum(Type type, string text)
        => Enum.TryParse(type, text, ignoreCase: true, out object? value)
            ? value : throw Wrong(text, "one of " + string.Join(", ", Enum.GetNames(type)));

    private static Func<string, object>? FindParser(Type type)
    {
        var method = type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]);
        // Also covers a missing method, whose null return type differs from the wanted one.
        if (method?.ReturnType != type)
            return null;
        // Without DoNotWrapExceptions a FormatException from Parse would arrive inside a
        // TargetInvocationException, and handlers for FormatException would miss it.
        return text => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;
    }

    private static FormatException Wrong(string text, string wanted) => new($"'{text}' should be {wanted}");
}
