/*
 * Holds a colour as four floats and converts it to and from hex text and vectors. Arithmetic does
 * not clamp, so components may leave the range 0 to 1 until ToString limits them.
 */
using System.Globalization;
using System.Numerics;

namespace Tundrelle.Engine;

/// <summary>An RGBA colour with components from 0 to 1, not premultiplied.</summary>
public readonly record struct Tint(float R, float G, float B, float A = 1)
{
    public static Tint White => new(1, 1, 1);

    public static Tint Black => new(0, 0, 0);

    /// <summary>
    /// White without alpha, so mixing it with White changes only the alpha and does not darken.
    /// </summary>
    public static Tint Clear => new(1, 1, 1, 0);

    public Tint WithAlpha(float alpha) => this with { A = alpha };

    public static Tint operator *(Tint a, Tint b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Tint Mix(Tint from, Tint to, float part) => FromVector(Vector4.Lerp(from.AsVector(), to.AsVector(), part));

    public Vector4 AsVector() => new(R, G, B, A);

    public static Tint FromVector(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Tint Parse(string text)
    {
        var digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8)
            || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint bits))
        {
            throw new FormatException($"'{text}' is no colour; write #RRGGBB or #RRGGBBAA.");
        }

        // Brings both forms to the layout RRGGBBAA with full alpha: 336699 becomes 336699FF.
        if (digits.Length == 6)
            bits = (bits << 8) | 0xFF;
        return new Tint((bits >> 24) / 255f, ((bits >> 16) & 255) / 255f, ((bits >> 8) & 255) / 255f, (bits & 255) / 255f);
    }

    public override string ToString()
        => $"#{Part(R):X2}{Part(G):X2}{Part(B):X2}{Part(A):X2}";

    /// <summary>
    /// Rounds to the nearest byte, so a colour from Parse is written back with the same digits; 0.5
    /// becomes 128, or 80 in hex.
    /// </summary>
    private static int Part(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255);
}
