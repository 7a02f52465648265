using System.Globalization;

namespace Tundrelle.Content.Sounds;

/// <summary>A setting that moves from one value to another while a tone sounds.</summary>
readonly record struct Glide(float From, float To)
{
    /// <summary>Reads "800" or "800>3000".</summary>
    public static Glide Parse(string text)
    {
        var ends = text.Split('>');
        if (ends.Length > 2)
            throw new FormatException($"'{text}' is neither a value nor FROM>TO");
        return new Glide(Number(ends[0]), Number(ends[^1]));
    }

    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException($"'{text}' is not a number");

    /// <summary>The value after that part (0 to 1) of the way, in even steps.</summary>
    public float At(float part) => From + (To - From) * part;

    /// <summary>The same in even musical steps, for frequencies.</summary>
    public float Pitched(float part) => From == To ? From : From * MathF.Pow(To / From, part);
}
