using System.Globalization;
using System.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>Where a line may end: at blanks, after hyphens, and between the characters of Chinese and Japanese.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！ー）］｝」』】〉》〕々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ〜～,.:;!?)]}%…”’";
    private const string NeverLast = "（［｛「『【〈《〔([{“‘";
    private const string EndsPhrase = "、。，：；？！＋を";
    private const string SentenceMarks = ".!?;。！？";
    private const string ClauseMarks = ",:;–—、，：；";
    private const string EndsVerbStem = "きけちびみりれ";
    private const string PolitePrefixes = "おご";

    /// <summary>The character combines with the one before it, like an accent.</summary>
    public static bool Joins(Rune character) => Rune.GetUnicodeCategory(character)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.Format;

    /// <summary>Classifies a cluster for line breaking.</summary>
    public static GlyphKind Kind(string text, int at, int next)
    {
        char last = text[next - 1];
        if (last is ' ' or '\t' or '\u3000')
            return GlyphKind.Space | GlyphKind.BreakAfter | Pause(text, at, next) | Tie(text, at, next);
        if (next >= text.Length || text[next] is ' ' or '\n')
            return GlyphKind.None;
        char following = text[next];
        if (last is '-' or '–' && next - at == 1 && IsWord(text, at - 2) && IsWord(text, next))
            return GlyphKind.BreakAfter | GlyphKind.Ties;
        bool free = (IsIdeograph(last) || IsIdeograph(following))
            && !NeverFirst.Contains(following) && !NeverLast.Contains(last);
        if (!free)
            return GlyphKind.None;
        if (StartsPhrase(text, next))
            return GlyphKind.BreakAfter | Pause(text, next, next);
        return GlyphKind.BreakAfter | GlyphKind.InPhrase | (IsKatakana(last) && IsKatakana(following) ? GlyphKind.Ties : GlyphKind.None);
    }

    /// <summary>A small letter or a number after a full stop means that it marks an abbreviation.</summary>
    private static GlyphKind Pause(string text, int end, int next)
    {
        if (end == 0 || next >= text.Length)
            return GlyphKind.None;
        if (SentenceMarks.Contains(text[end - 1]) && !char.IsLower(text[next]) && !char.IsDigit(text[next]))
            return GlyphKind.EndsSentence;
        return ClauseMarks.Contains(text[end - 1]) || text.AsSpan(next).StartsWith("+ ") ? GlyphKind.EndsClause : GlyphKind.None;
    }

    /// <summary>Whether the words around a blank belong together.</summary>
    private static GlyphKind Tie(string text, int blank, int next)
    {
        if (blank == 0 || next >= text.Length)
            return GlyphKind.None;
        int start = text.AsSpan(0, blank).LastIndexOfAny(' ', '\n') + 1;
        var word = text.AsSpan(start, blank - start);
        int digits = text.AsSpan(next).IndexOfAnyExcept("+0123456789");
        bool endsWithNumber = digits < 0 || digits > 0 && char.IsPunctuation(text[next + digits]);
        bool startsSentence = start > 1 && SentenceMarks.Contains(text[start - 2]) && !char.IsLower(text[start]);
        bool isLetter = word.Length == 1 && (char.IsLower(word[0]) || char.IsUpper(word[0]));
        bool isOrdinal = word.Length > 1 && word[^1] == '.' && char.IsDigit(word[^2]) && char.IsLower(text[next]);
        if (endsWithNumber || startsSentence || isLetter || isOrdinal || text[next] is '–' or '—')
            return GlyphKind.Ties;
        bool isByNumber = digits > 0 || word.Length > 0 && (char.IsDigit(word[^1]) || word[^1] == '+');
        bool isShort = word.Length is 2 or 3 && char.IsLower(word[0]) && !IsVietnamese(text);
        return isByNumber || isShort ? GlyphKind.MayTie : GlyphKind.None;
    }

    /// <summary>Vietnamese has blanks between all syllables, so its short words say nothing.</summary>
    private static bool IsVietnamese(string text) => text.AsSpan().ContainsAnyInRange('\u1ea0', '\u1ef9');

    private static bool IsWord(string text, int at) => at >= 0 && at + 1 < text.Length && char.IsLetter(text[at]) && char.IsLetter(text[at + 1]);

    /// <summary>A phrase starts after punctuation and, in Japanese, where the hiragana of a particle or an ending give way to another script.</summary>
    private static bool StartsPhrase(string text, int at)
    {
        char last = text[at - 1];
        if (EndsPhrase.Contains(last))
            return true;
        if (last is 'う' && text[at] is '一')
            return false; // Once more, "もう一度", stays whole.
        if (!IsHiragana(last) || EndsVerbStem.Contains(last) || PolitePrefixes.Contains(last))
            return false;
        int word = PolitePrefixes.Contains(text[at]) ? at + 1 : at;
        return word < text.Length && !IsHiragana(text[word]);
    }

    private static bool IsHiragana(char character) => character is >= '\u3041' and <= '\u309f';

    private static bool IsKatakana(char character) => character is >= '\u30a0' and <= '\u30ff';

    /// <summary>Kana, Chinese characters and their punctuation; Korean words stay whole.</summary>
    private static bool IsIdeograph(char character) =>
        character is >= '\u3000' and <= '\u30ff' or >= '\u3400' and <= '\u9fff' or >= '\uf900' and <= '\ufaff' or >= '\uff00' and <= '\uffef';
}
