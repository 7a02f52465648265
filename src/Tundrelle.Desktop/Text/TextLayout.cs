namespace Tundrelle.Desktop.Text;

/// <summary>A line of a text: its glyph range, and its width and baseline in canvas units.</summary>
internal readonly record struct TextLine(int Start, int End, float Width, float Baseline);

/// <summary>A text broken into lines at a certain size. Capital letters are centred vertically in each line.</summary>
internal sealed record TextLayout(ShapedText Text, float Size, float MarkUnit, TextLine[] Lines, float Width, float Height, bool HasBrokenWord)
{
    /// <summary>A line ends inside a Chinese or Japanese phrase.</summary>
    public bool SplitsPhrase => Lines.Any(line => line.End > line.Start && Text.Glyphs[line.End - 1].Kind.HasFlag(GlyphKind.InPhrase));

    /// <summary>The size of the glyphs of a span; a size given by a mark shrinks with the text around it.</summary>
    public float SizeOf(int span) => Size * SizeFactor(Text, span, MarkUnit);

    internal static float SizeFactor(ShapedText text, int span, float markUnit) =>
        text.Spans[span].Mark.Size is > 0 and var marked ? marked / markUnit : 1;
}
