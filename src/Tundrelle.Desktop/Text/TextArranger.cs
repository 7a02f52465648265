namespace Tundrelle.Desktop.Text;

/// <summary>Breaks texts into lines and finds the size at which they fill their box.</summary>
internal static class TextArranger
{
    /// <summary>As a fraction of the letter size.</summary>
    public const float LineHeight = 1.2f;

    private const float CapitalHeight = .705f;

    /// <summary>A text shrinks to this fraction of the size that fits if that keeps its phrases whole.</summary>
    private const float PhraseShrink = .85f;

    /// <summary>Lays a text out at one size; a width of 0 never wraps.</summary>
    /// <param name="markUnit">The designed letter size, which size marks in the text are relative to.</param>
    public static TextLayout Arrange(ShapedText text, float size, float markUnit, float width)
    {
        var filled = BreakLines(text, size, markUnit, [width], keepPhrases: false);
        if (!filled.SplitsPhrase)
            return filled;
        var phrased = BreakLines(text, size, markUnit, [width], keepPhrases: true);
        return phrased.Lines.Length <= filled.Lines.Length && !phrased.HasBrokenWord ? phrased : filled;
    }

    /// <summary>The largest whole size within the bounds at which the text fits the box; the smallest when none does.</summary>
    public static TextLayout Fit(ShapedText text, float smallest, float largest, float width, float height, bool wrap)
    {
        smallest = Math.Min(smallest, largest);
        var best = Arrange(text, largest, largest, wrap ? width : 0);
        if (Fits(best))
            return WithWholePhrases(best);
        best = Arrange(text, smallest, largest, wrap ? width : 0);
        int low = 0, high = (int)MathF.Ceiling(largest - smallest);
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            var trial = Arrange(text, smallest + middle, largest, wrap ? width : 0);
            if (Fits(trial))
                (low, best) = (middle, trial);
            else
                high = middle;
        }
        return WithWholePhrases(best);

        TextLayout WithWholePhrases(TextLayout layout)
        {
            if (!layout.SplitsPhrase)
                return layout;
            for (float size = layout.Size; size >= Math.Max(smallest, layout.Size * PhraseShrink); size--)
            {
                if (BreakLines(text, size, largest, [width], keepPhrases: true) is var phrased && Fits(phrased))
                    return phrased;
            }
            return layout;
        }

        bool Fits(TextLayout layout) => layout.Height <= height + .01f && layout.Width <= width + .01f && !layout.HasBrokenWord;
    }

    /// <summary>
    /// Breaks the same number of lines so that they end with a sentence where they can, and are about equally long
    /// otherwise, which suits a centred text.
    /// </summary>
    /// <param name="width">The room for a line, which may be more than the longest one takes now.</param>
    public static TextLayout Balance(TextLayout layout, float width)
    {
        if (layout.Lines.Length <= Paragraphs(layout.Text) || layout.HasBrokenWord)
            return layout;
        layout = EndWithSentences(layout, width);
        int paragraphs = Paragraphs(layout.Text);
        if (layout.Lines.Length <= paragraphs)
            return layout;
        var best = layout;
        float[] widths = new float[paragraphs];
        Array.Fill(widths, layout.Width);
        for (int i = 0; i < paragraphs; i++)
        {
            float low = layout.Width / 2, high = layout.Width;
            while (high - low > layout.Size / 4)
            {
                float middle = widths[i] = (low + high) / 2;
                var trial = BreakLines(layout.Text, layout.Size, layout.MarkUnit, widths, keepPhrases: !layout.SplitsPhrase);
                if (trial.Lines.Length == layout.Lines.Length && !trial.HasBrokenWord)
                    (high, best) = (paragraphs == 1 ? trial.Width : middle, trial);
                else
                    low = middle;
            }
            widths[i] = high;
        }
        return best;
    }

    /// <summary>Ends a line behind each sentence that leaves their number as it is; those nearest to the middle come first.</summary>
    private static TextLayout EndWithSentences(TextLayout layout, float width)
    {
        var glyphs = layout.Text.Glyphs;
        var ends = Enumerable.Range(0, glyphs.Length).Where(i => glyphs[i].Kind.HasFlag(GlyphKind.EndsSentence));
        foreach (int end in ends.OrderBy(i => Math.Abs(2 * i - glyphs.Length)))
        {
            var marked = layout.Text.Glyphs.ToArray();
            marked[end] = marked[end] with { Kind = marked[end].Kind | GlyphKind.EndsLine };
            var trial = BreakLines(layout.Text with { Glyphs = marked }, layout.Size, layout.MarkUnit, [width], keepPhrases: !layout.SplitsPhrase);
            if (trial.Lines.Length == layout.Lines.Length && !trial.HasBrokenWord)
                layout = trial;
        }
        return layout;
    }

    private static int Paragraphs(ShapedText text) => 1 + text.Glyphs.Count(static glyph => EndsParagraph(glyph));

    private static bool EndsParagraph(in Glyph glyph) => (glyph.Kind & (GlyphKind.NewLine | GlyphKind.EndsLine)) != 0;

    /// <param name="widths">That of each paragraph; the last one also holds for those that follow.</param>
    private static TextLayout BreakLines(ShapedText text, float size, float markUnit, ReadOnlySpan<float> widths, bool keepPhrases)
    {
        var lines = new List<TextLine>();
        int paragraph = 0;
        float widest = 0, top = 0;
        bool hasBrokenWord = false;
        int start = 0;
        do
        {
            float width = widths[Math.Min(paragraph, widths.Length - 1)];
            var (end, next, wide, tall, broken) = NextLine(text, start, markUnit, width > 0 ? width / size + 1e-3f : float.MaxValue, keepPhrases);
            float height = tall * LineHeight;
            lines.Add(new TextLine(start, end, wide * size, (top + (height + tall * CapitalHeight) / 2) * size));
            top += height;
            widest = Math.Max(widest, wide);
            hasBrokenWord |= broken;
            start = next;
            if (next > 0 && EndsParagraph(text.Glyphs[next - 1]))
                paragraph++;
        }
        while (start < text.Glyphs.Length);
        return new TextLayout(text, size, markUnit, lines.ToArray(), widest * size, top * size, hasBrokenWord);
    }

    /// <summary>A line's end, the next line's start, and the line's extent as fractions of the letter size.</summary>
    private static (int End, int Next, float Width, float Tallest, bool Broken) NextLine(ShapedText text, int start, float markUnit, float limit, bool keepPhrases)
    {
        float pen = 0, ink = 0, tallest = 0;
        (int End, int Next, float Width, float Tallest) lastBreak = default;
        for (int i = start; i < text.Glyphs.Length; i++)
        {
            ref readonly var glyph = ref text.Glyphs[i];
            float factor = TextLayout.SizeFactor(text, glyph.Span, markUnit);
            if (glyph.Kind.HasFlag(GlyphKind.NewLine))
                return (i, i + 1, ink, Math.Max(tallest, tallest == 0 ? factor : 0), false);
            pen += glyph.Advance * factor;
            bool space = glyph.Kind.HasFlag(GlyphKind.Space);
            if (!space && pen > limit && i > start)
            {
                return lastBreak.Next > 0
                    ? (lastBreak.End, lastBreak.Next, lastBreak.Width, lastBreak.Tallest, false)
                    : (i, i, ink, tallest, true);
            }
            tallest = Math.Max(tallest, factor);
            if (!space)
                ink = pen;
            if (glyph.Kind.HasFlag(GlyphKind.BreakAfter) && !(keepPhrases && glyph.Kind.HasFlag(GlyphKind.InPhrase)))
                lastBreak = (i + 1, i + 1, ink, tallest);
            if (glyph.Kind.HasFlag(GlyphKind.EndsLine))
                return (i + 1, i + 1, ink, tallest, false);
        }
        return (text.Glyphs.Length, text.Glyphs.Length, ink, tallest == 0 ? 1 : tallest, false);
    }
}
