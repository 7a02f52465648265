/*
 * Estimates text sizes from letter counts alone, ignoring the style's font settings.
 */
using System.Numerics;

namespace Tundrelle.Engine.Text;

/// <summary>Gives every letter the same width: the same layout on every machine, for runs without a window.</summary>
internal sealed class FixedWidthMeasure : ITextMeasure
{
    private const float LetterWidth = 0.6f;
    private const float LineHeight = 1.25f;

    public static FixedWidthMeasure Instance { get; } = new();

    public Vector2 Measure(string text, TextStyle style, float size, float width)
    {
        int lines = 0;
        float widest = 0;
        // A width of 100 at size 20 gives 100 / 12, so 8 letters a line. The minimum of 1 prevents
        // a division by zero below.
        int perLine = width > 0 ? Math.Max(1, (int)(width / (size * LetterWidth))) : int.MaxValue;
        foreach (var line in text.Replace(Label.ZeroWidthSpace, "").AsSpan().EnumerateLines())
        {
            // Rounds up: 17 letters at 8 a line take 3 lines, and an empty line counts as one.
            lines += Math.Max(1, (line.Length + perLine - 1) / perLine);
            widest = Math.Max(widest, Math.Min(line.Length, perLine) * size * LetterWidth);
        }
        return new Vector2(widest, lines * size * LineHeight);
    }
}
