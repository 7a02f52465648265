using System.Text;
using HarfBuzzSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>Turns characters into glyphs: picks the font of each, joins and kerns them, finds where lines may end.</summary>
internal sealed class TextShaper(FontSet fonts)
{
    private const int CacheLimit = 2000;

    /// <summary>The first letters that run from right to left are the Hebrew ones.</summary>
    private const int FirstLeftward = 0x590;

    /// <summary>It lengthens Arabic letters, and belongs to no script.</summary>
    private const int Stretch = 0x640;

    private const char Joiner = '\u200d';

    private readonly Dictionary<(string Text, bool Heavy, bool PrefersJapanese), ShapedText> _cache = [];
    private readonly List<Glyph> _glyphs = [];

    public ShapedText Shape(string text, bool heavy)
    {
        var key = (text, heavy, fonts.PrefersJapanese);
        if (_cache.TryGetValue(key, out var shaped))
            return shaped;
        if (_cache.Count == CacheLimit)
            _cache.Clear();
        var (plain, spans) = TextMarks.Read(text);
        _glyphs.Clear();
        for (int i = 0; i < spans.Length; i++)
        {
            int end = i + 1 < spans.Length ? spans[i + 1].Start : plain.Length;
            ShapeSpan(plain, spans[i].Start, end, (short)i, heavy || spans[i].Mark.Bold);
        }
        return _cache[key] = new ShapedText(_glyphs.ToArray(), spans);
    }

    private void ShapeSpan(string text, int start, int end, short span, bool heavy)
    {
        bool japanese = fonts.LooksJapanese(text);
        FontFace? face = null;
        int from = start, turn = start;
        int? leftmost = null;
        for (int at = start; at < end;)
        {
            var character = RuneAt(text, at);
            if (at >= turn && IsLeftward(character) != leftmost.HasValue)
            {
                ShapeRun(text, from, at, face, span, leftmost);
                from = at;
                turn = EndOfLeftward(text, at, end);
                leftmost = leftmost is null ? _glyphs.Count : null;
            }
            if (character.Value is '\n')
            {
                ShapeRun(text, from, at, face, span, leftmost);
                _glyphs.Add(new Glyph(0, fonts.Main(heavy), 0, 0, 0, span, GlyphKind.NewLine));
                from = ++at;
                face = null;
                continue;
            }
            int after = at + character.Utf16SequenceLength;
            // Blanks, accents and what is joined to a letter or an emoji stay in the font of what they follow.
            var next = face is not null
                && (Rune.IsWhiteSpace(character) || LineBreaks.Joins(character) || (at > start && text[at - 1] == Joiner && face.Has(character.Value)))
                ? face
                : fonts.For(character, heavy, japanese, asPicture: after < end && MakesPicture(RuneAt(text, after)));
            if (next != face)
            {
                ShapeRun(text, from, at, face, span, leftmost);
                from = at;
                face = next;
            }
            at = after;
        }
        ShapeRun(text, from, end, face, span, leftmost);
    }

    /// <param name="leftmost">The first glyph of Hebrew or Arabic words that the run belongs to: it stands left of their earlier runs.</param>
    private void ShapeRun(string text, int start, int end, FontFace? face, short span, int? leftmost)
    {
        if (face is null || start == end)
            return;
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text.AsSpan(start, end - start));
        buffer.GuessSegmentProperties();
        buffer.Direction = leftmost is null ? Direction.LeftToRight : Direction.RightToLeft;
        face.Shaping.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        float unit = 1f / face.UnitsPerEm;
        int index = leftmost ?? _glyphs.Count;
        for (int i = 0; i < infos.Length; i++)
        {
            // An accent that the font lacks is left out; its letter can be read without.
            if (infos[i].Codepoint == 0 && i > 0 && infos[i].Cluster == infos[i - 1].Cluster)
                continue;
            int at = start + (int)infos[i].Cluster;
            int next = leftmost.HasValue ? at : i + 1 < infos.Length ? start + (int)infos[i + 1].Cluster : end;
            int advance = next == text.Length ? LastAdvance(face, infos[i], places[i], text[at]) : places[i].XAdvance;
            // Fonts of emoji have blanks as wide as their pictures.
            if (text[at] == ' ')
                advance = Math.Min(advance, face.UnitsPerEm / 3);
            _glyphs.Insert(index++, new Glyph(
                (ushort)infos[i].Codepoint, face,
                advance * unit, places[i].XOffset * unit, -places[i].YOffset * unit,
                span, next == at ? GlyphKind.None : LineBreaks.Kind(text, at, next)));
        }
    }

    /// <summary>The character is of a script that runs from right to left. Its digits do not.</summary>
    private static bool IsLeftward(Rune character) => character.Value >= FirstLeftward && !Rune.IsDigit(character)
        && (character.Value == Stretch || UnicodeFunctions.Default.GetScript((uint)character.Value).HorizontalDirection == Direction.RightToLeft);

    /// <summary>After a sign that letters also use, such as a heart or a hand, it asks for the emoji; a tone of skin does so, too.</summary>
    private static bool MakesPicture(Rune character) => character.Value is 0xfe0f or >= 0x1f3fb and <= 0x1f3ff;

    /// <summary>The end of the last of the Hebrew or Arabic words that begin there. Marks and blanks between them run with them.</summary>
    private static int EndOfLeftward(string text, int at, int end)
    {
        int last = at;
        while (at < end && RuneAt(text, at) is var character && character.Value != '\n')
        {
            bool belongs = IsLeftward(character) || (at == last && LineBreaks.Joins(character));
            if (!belongs && Rune.IsLetterOrDigit(character))
                break;
            at += character.Utf16SequenceLength;
            if (belongs)
                last = at;
        }
        return last;
    }

    /// <summary>Chinese fonts draw "！" in one half of its square. At the end of a text the other half would push the text off the middle.</summary>
    private static int LastAdvance(FontFace face, GlyphInfo glyph, GlyphPosition place, char character)
        => character is '！' or '？' && face.Shaping.TryGetGlyphExtents(glyph.Codepoint, out var ink)
            ? Math.Min(place.XAdvance, 2 * ink.XBearing + ink.Width)
            : place.XAdvance;

    private static Rune RuneAt(string text, int at) =>
        Rune.TryGetRuneAt(text, at, out var rune) ? rune : Rune.ReplacementChar;
}
