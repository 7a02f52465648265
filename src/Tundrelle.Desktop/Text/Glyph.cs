namespace Tundrelle.Desktop.Text;

[Flags]
internal enum GlyphKind : short
{
    None = 0,
    /// <summary>A blank: it takes no room at the end of a line.</summary>
    Space = 1,
    /// <summary>The line may end after this glyph.</summary>
    BreakAfter = 2,
    /// <summary>A forced line break.</summary>
    NewLine = 4,
    /// <summary>The break after this glyph splits a Chinese or Japanese phrase; other breaks are preferred.</summary>
    InPhrase = 8,
    /// <summary>The break after this glyph lies between two sentences.</summary>
    EndsSentence = 16,
    /// <summary>The break after this glyph follows a comma or the like.</summary>
    EndsClause = 32,
    /// <summary>The break after this glyph splits a word, or words that are read as one, like "a" and "treat" or "top" and "10".</summary>
    Ties = 64,
    /// <summary>The break after this glyph may part a number from what it counts, or a short word like "the" from the next one.</summary>
    MayTie = 128,
    /// <summary>The line ends after this glyph.</summary>
    EndsLine = 256,
}

/// <summary>A shaped character. Advance and offsets are fractions of the letter size.</summary>
internal readonly record struct Glyph(ushort Id, FontFace Face, float Advance, float X, float Y, short Span, GlyphKind Kind);

/// <summary>A text after shaping; it can be laid out at any size and width.</summary>
internal sealed record ShapedText(Glyph[] Glyphs, TextSpan[] Spans);
