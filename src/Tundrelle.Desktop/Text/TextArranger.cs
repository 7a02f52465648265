namespace Tundrelle.Desktop.Text;

/// <summary>Breaks texts into lines and finds the size at which they fill their box.</summary>
internal static class TextArranger
{
    /// <summary>As a fraction of the letter size.</summary>
    public const float LineHeight = 1.2f;

    private const float CapitalHeight = .705f;

    /// <summary>A text shrinks to this fraction of the size that fits if that keeps its phrases whole.</summary>
    private const float PhraseShrink = .85f;

    /// <summary>To avoid a clumsy break, a text shrinks to no less than this fraction of its designed size.</summary>
    private const float BalanceShrink = .87f;

    /// <summary>How bad it is to shrink to nothing, on the scale of <see cref="Reluctance"/>.</summary>
    private const float ShrinkCost = 3;

    /// <summary>Lays a text out at one size; a width of 0 never wraps.</summary>
    /// <param name="markUnit">The designed letter size, which size marks in the text are relative to.</param>
    public static TextLayout Arrange(ShapedText text, float size, float markUnit, float width)
    {
        var filled = BreakLines(text, size, markUnit, width, keepPhrases: false);
        if (!filled.SplitsPhrase)
            return filled;
        var phrased = BreakLines(text, size, markUnit, width, keepPhrases: true);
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
                if (BreakLines(text, size, largest, width, keepPhrases: true) is var phrased && Fits(phrased))
                    return phrased;
            }
            return layout;
        }

        bool Fits(TextLayout layout) => layout.Height <= height + .01f && layout.Width <= width + .01f && !layout.HasBrokenWord;
    }

    /// <summary>
    /// Keeps the number of lines, but ends them where a reader would pause, and otherwise makes them about equally long. The text
    /// shrinks a little where that avoids a clumsy break.
    /// </summary>
    /// <param name="width">The room for a line, which may be more than the longest one takes now.</param>
    /// <param name="smallest">The size below which the text may not shrink.</param>
    /// <param name="centred">Commas end lines too; aligned left, a short line would look like a heading.</param>
    public static TextLayout Balance(TextLayout layout, float width, float smallest, bool centred)
    {
        if (layout.HasBrokenWord || layout.Lines.Length <= 1 + layout.Text.Glyphs.Count(static glyph => glyph.Kind.HasFlag(GlyphKind.NewLine)))
            return layout;
        width = Math.Max(width, layout.Width);
        smallest = Math.Max(smallest, layout.MarkUnit * BalanceShrink);
        var best = layout;
        float lowest = float.PositiveInfinity;
        for (float size = layout.Size; size >= smallest || size == layout.Size; size--)
        {
            float shrunk = size / layout.Size;
            var (ends, cost) = BestEnds(layout with { Size = size }, width, centred);
            cost = cost / (shrunk * shrunk) + (1 - shrunk) * ShrinkCost;
            if (cost < lowest)
                (lowest, best) = (cost, BreakLines(layout.Text with { Glyphs = ends }, size, layout.MarkUnit, width, keepPhrases: false));
        }
        return best;
    }

    /// <summary>The glyphs with the best line ends marked, and how far they are from perfect: infinitely if the lines do not fit.</summary>
    private static (Glyph[] Glyphs, float Cost) BestEnds(TextLayout layout, float width, bool centred)
    {
        int lines = layout.Lines.Length;
        var stops = Stops(layout);
        // costs[n, end] is the least cost of n lines that reach from the start to that stop, and starts[n, end] where the last of them begins.
        float[,] costs = new float[lines + 1, stops.Count];
        int[,] starts = new int[lines + 1, stops.Count];
        for (int line = 0; line <= lines; line++)
        {
            for (int end = 0; end < stops.Count; end++)
            {
                costs[line, end] = line + end == 0 ? 0 : float.PositiveInfinity;
                for (int start = end - 1; line > 0 && start >= 0; start--)
                {
                    float length = Math.Max(0, stops[end].Ink - stops[start].Pen) / (width + 1e-3f * layout.Size);
                    if (length > 1)
                        break;
                    float cost = costs[line - 1, start] + length * length + Reluctance(stops[end].Kind, centred);
                    if (cost < costs[line, end])
                        (costs[line, end], starts[line, end]) = (cost, start);
                    if (stops[start].Kind.HasFlag(GlyphKind.NewLine))
                        break;
                }
            }
        }
        var marked = layout.Text.Glyphs.ToArray();
        for (int line = lines, stop = stops.Count - 1; line > 1; line--)
        {
            stop = starts[line, stop];
            if (stop > 0 && !stops[stop].Kind.HasFlag(GlyphKind.NewLine))
                marked[stops[stop].Next - 1] = marked[stops[stop].Next - 1] with { Kind = stops[stop].Kind | GlyphKind.EndsLine };
        }
        return (marked, costs[lines, stops.Count - 1]);
    }

    /// <summary>All places where a line may end, and the text's start, with the length of the text up to there with and without its last blanks.</summary>
    private static List<(int Next, float Pen, float Ink, GlyphKind Kind)> Stops(TextLayout layout)
    {
        var glyphs = layout.Text.Glyphs;
        var stops = new List<(int, float, float, GlyphKind)> { (0, 0, 0, GlyphKind.None) };
        float pen = 0, ink = 0;
        for (int i = 0; i < glyphs.Length; i++)
        {
            ref readonly var glyph = ref glyphs[i];
            pen += glyph.Advance * layout.SizeOf(glyph.Span);
            if (!glyph.Kind.HasFlag(GlyphKind.Space))
                ink = pen;
            if (i == glyphs.Length - 1)
                stops.Add((i + 1, pen, ink, GlyphKind.NewLine));
            else if ((glyph.Kind & (GlyphKind.BreakAfter | GlyphKind.NewLine)) != 0)
                stops.Add((i + 1, pen, ink, glyph.Kind));
        }
        return stops;
    }

    /// <summary>How bad it is to end a line there: as much as making a full line this much longer.</summary>
    private static float Reluctance(GlyphKind stop, bool centred)
    {
        const GlyphKind Pause = GlyphKind.NewLine | GlyphKind.EndsSentence, Clumsy = GlyphKind.InPhrase | GlyphKind.Ties;
        if ((stop & Pause) != 0)
            return 0;
        if ((stop & Clumsy) != 0)
            return (stop & Clumsy) == Clumsy ? 2 : 1;
        if (centred && stop.HasFlag(GlyphKind.EndsClause))
            return .25f;
        return stop.HasFlag(GlyphKind.MayTie) ? .5f : .4f;
    }

    private static TextLayout BreakLines(ShapedText text, float size, float markUnit, float width, bool keepPhrases)
    {
        var lines = new List<TextLine>();
        float widest = 0, top = 0;
        bool hasBrokenWord = false;
        int start = 0;
        do
        {
            var (end, next, wide, tall, broken) = NextLine(text, start, markUnit, width > 0 ? width / size + 1e-3f : float.MaxValue, keepPhrases);
            float height = tall * LineHeight;
            lines.Add(new TextLine(start, end, wide * size, (top + (height + tall * CapitalHeight) / 2) * size));
            top += height;
            widest = Math.Max(widest, wide);
            hasBrokenWord |= broken;
            start = next;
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
