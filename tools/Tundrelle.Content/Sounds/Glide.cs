namespace Tundrelle.Content.Sounds;

/// <summary>A setting that moves from one value to another while a tone sounds.</summary>
internal readonly record struct Glide(float From, float To)
{
    /// <summary>Reads "800" or "800>3000".</summary>
    public static Glide Parse(string text)
    {
        string[] ends = text.Split('>');
        if (ends.Length > 2)
            throw new FormatException($"'{text}' is neither a value nor FROM>TO");
        return new Glide(Value.Number(ends[0]), Value.Number(ends[^1]));
    }

    /// <summary>A glide between frequencies.</summary>
    public static Glide Hertz(string text) => Parse(text) is { From: > 0, To: > 0 } glide
        ? glide
        : throw new FormatException($"'{text}' is no frequency");

    /// <summary>The value at a fraction from 0 to 1, interpolated linearly.</summary>
    public float At(float part) => From + (To - From) * part;

    /// <summary>The value at a fraction from 0 to 1, interpolated exponentially, as ears hear frequencies.</summary>
    public float Pitched(float part) => From == To ? From : From * MathF.Pow(To / From, part);
}
