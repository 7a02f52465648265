namespace Tundrelle.Content.Sounds;

/// <summary>A setting that moves through several values, in equal steps of time, while a tone sounds.</summary>
internal readonly struct Glide(params float[] values)
{
    private readonly float[]? _values = values;

    /// <summary>Reads "800", "800>3000" or "0>0>5".</summary>
    public static Glide Parse(string text) => new([.. text.Split('>').Select(Value.Number)]);

    /// <summary>A glide between frequencies.</summary>
    public static Glide Hertz(string text) => Parse(text) is var glide && glide._values!.All(static value => value > 0)
        ? glide
        : throw new FormatException($"'{text}' is no frequency");

    /// <summary>The value at a fraction from 0 to 1, interpolated linearly.</summary>
    public float At(float part)
    {
        var (from, to, way) = Around(part);
        return from + (to - from) * way;
    }

    /// <summary>The value at a fraction from 0 to 1, interpolated exponentially, as ears hear frequencies.</summary>
    public float Pitched(float part)
    {
        var (from, to, way) = Around(part);
        return from == to ? from : from * MathF.Pow(to / from, way);
    }

    /// <summary>The values before and after a point, and how far it lies between them.</summary>
    private (float From, float To, float Way) Around(float part)
    {
        if (_values is not { Length: > 0 } values)
            return default;
        float place = part * (values.Length - 1);
        int before = Math.Min((int)place, values.Length - 1);
        float way = place - before;
        // Eases in and out of each value; a single step is even.
        if (values.Length > 2)
            way *= way * (3 - 2 * way);
        return (values[before], values[Math.Min(before + 1, values.Length - 1)], way);
    }
}
