using System.Numerics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>
/// Cached pictures of digits and signs, so that a changing number needs no repainting. All digits are equally wide, so a
/// running counter does not jitter.
/// </summary>
internal sealed class DigitFont(TextShaper shaper, TextPainter painter, PicturePages pages, TextStyle style, int pixels)
{
    private const string Signs = "0123456789+-x×,.:%/ ";
    private const int LongestNumber = 12;

    private readonly record struct Digit(PagePlace Under, PagePlace Letter, Box Picture);

    private readonly Digit?[] _digits = new Digit?[Signs.Length];
    private readonly float[] _advances = Advances(shaper, style);

    /// <summary>A text that can be put together from digits and signs.</summary>
    public static bool CanWrite(ReadOnlySpan<char> text)
    {
        if (text.Length > LongestNumber)
            return false;
        bool hasDigit = false;
        foreach (char sign in text)
        {
            if (!Signs.Contains(sign))
                return false;
            hasDigit |= char.IsAsciiDigit(sign);
        }
        return hasDigit;
    }

    public bool IsFor(TextStyle otherStyle, float otherPixels) => ReferenceEquals(style, otherStyle) && pixels == Whole(otherPixels);

    /// <summary>The letter size that is painted for a size on screen.</summary>
    public static int Whole(float pixels) => Math.Max(8, (int)MathF.Round(pixels));

    /// <summary>The width of a number, in multiples of the letter size.</summary>
    public float Width(ReadOnlySpan<char> text)
    {
        float width = 0;
        foreach (char sign in text)
            width += _advances[Signs.IndexOf(sign)];
        return width;
    }

    /// <summary>Draws a number.</summary>
    /// <param name="place">From the text's own units, y down, to pixels; the number begins at its origin.</param>
    public void Draw(QuadBatch batch, ReadOnlySpan<char> text, float size, in Matrix3x2 place, uint color)
    {
        float unit = size / pixels;
        for (int pass = 0; pass < 2; pass++)
        {
            float pen = 0;
            foreach (char sign in text)
            {
                int index = Signs.IndexOf(sign);
                var digit = Find(index);
                var part = pass == 0 ? digit.Under : digit.Letter;
                if (part.Page is not null)
                {
                    var picture = digit.Picture;
                    batch.Draw(pages.Use(part), place,
                        new Box(pen + picture.Left * unit, picture.Top * unit, pen + picture.Right * unit, picture.Bottom * unit), part.Part, color);
                }
                pen += _advances[index] * size;
            }
        }
    }

    private Digit Find(int index)
    {
        if (_digits[index] is { } known && known.Letter.IsValid && (known.Under.Page is null || known.Under.IsValid))
            return known;
        var layout = TextArranger.Arrange(shaper.Shape(Signs[index].ToString(), style.Heavy), pixels, pixels, 0);
        var (width, height, margin) = TextPainter.Measure(layout, style, 1);
        var under = style.HasOutline || style.HasShadow
            ? pages.Add(width, height, painter.Paint(layout, style, 0, 1, TextParts.Under))
            : default;
        var letter = pages.Add(width, height, painter.Paint(layout, style, 0, 1, TextParts.Letters));
        float left = (_advances[index] * pixels - layout.Width) / 2 - margin;
        var digit = new Digit(under, letter, new Box(left, -margin, left + width, height - margin));
        _digits[index] = digit;
        return digit;
    }

    private static float[] Advances(TextShaper shaper, TextStyle style)
    {
        float[] advances = new float[Signs.Length];
        for (int i = 0; i < Signs.Length; i++)
            advances[i] = shaper.Shape(Signs[i].ToString(), style.Heavy).Glyphs[0].Advance;
        advances.AsSpan(0, 10).Fill(advances[..10].Max());
        return advances;
    }
}
