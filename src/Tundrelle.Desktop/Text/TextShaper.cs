using System.Text;
using HarfBuzzSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>Turns characters into glyphs: picks the font of each, joins and kerns them, finds where lines may end.</summary>
internal sealed class TextShaper(FontSet fonts)
{
    private const int CacheLimit = 2000;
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
        int from = start;
        for (int at = start; at < end;)
        {
            var character = RuneAt(text, at);
            if (character.Value is '\n')
            {
                ShapeRun(text, from, at, face, span);
                _glyphs.Add(new Glyph(0, fonts.Main(heavy), 0, 0, 0, span, GlyphKind.NewLine));
                from = ++at;
                face = null;
                continue;
            }
            // Blanks and accents stay in the font of what they follow.
            var next = face is not null && (Rune.IsWhiteSpace(character) || LineBreaks.Joins(character))
                ? face
                : fonts.For(character, heavy, japanese);
            if (next != face)
            {
                ShapeRun(text, from, at, face, span);
                from = at;
                face = next;
            }
            at += character.Utf16SequenceLength;
        }
        ShapeRun(text, from, end, face, span);
    }

    private void ShapeRun(string text, int start, int end, FontFace? face, short span)
    {
        if (face is null || start == end)
            return;
        var run = text.AsSpan(start, end - start);
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(run);
        buffer.GuessSegmentProperties();
        // Other letters are in one run with Hebrew or Arabic ones only if no font has those, and must not turn.
        if (buffer.Direction == Direction.RightToLeft && run.ContainsAnyInRange('A', '\u058f'))
            (buffer.Direction, buffer.Script) = (Direction.LeftToRight, Script.Latin);
        bool isLeftward = buffer.Direction == Direction.RightToLeft;
        int words = start + run.TrimEnd().Length;
        if (isLeftward && words < end)
        {
            // What follows stands on the right, so the blank before it does too.
            ShapeRun(text, start, words, face, span);
            ShapeRun(text, words, end, face, span);
            return;
        }
        face.Shaping.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        float unit = 1f / face.UnitsPerEm;
        for (int i = 0; i < infos.Length; i++)
        {
            // An accent that the font lacks is left out; its letter can be read without.
            if (infos[i].Codepoint == 0 && i > 0 && infos[i].Cluster == infos[i - 1].Cluster)
                continue;
            int at = start + (int)infos[i].Cluster;
            int next = isLeftward ? at : i + 1 < infos.Length ? start + (int)infos[i + 1].Cluster : end;
            int advance = next == text.Length ? LastAdvance(face, infos[i], places[i], text[at]) : places[i].XAdvance;
            // Fonts of emoji have blanks as wide as their pictures.
            if (text[at] == ' ')
                advance = Math.Min(advance, face.UnitsPerEm / 3);
            _glyphs.Add(new Glyph(
                (ushort)infos[i].Codepoint, face,
                advance * unit, places[i].XOffset * unit, -places[i].YOffset * unit,
                span, next == at ? GlyphKind.None : LineBreaks.Kind(text, at, next)));
        }
    }

    /// <summary>Chinese fonts draw "！" in one half of its square. At the end of a text the other half would push the text off the middle.</summary>
    private static int LastAdvance(FontFace face, GlyphInfo glyph, GlyphPosition place, char character)
        => character is '！' or '？' && face.Shaping.TryGetGlyphExtents(glyph.Codepoint, out var ink)
            ? Math.Min(place.XAdvance, 2 * ink.XBearing + ink.Width)
            : place.XAdvance;

    private static Rune RuneAt(string text, int at) =>
        Rune.TryGetRuneAt(text, at, out var rune) ? rune : Rune.ReplacementChar;
}
