using System.Globalization;
using System.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>Where a line may end: at blanks, after hyphens, and between the characters of Chinese and Japanese.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！ー）］｝」』】〉》〕々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ〜～,.:;!?)]}%…”’";
    private const string NeverLast = "（［｛「『【〈《〔([{“‘";
    private const string EndsPhrase = "、。，：；？！＋を";
    private const string SentenceMarks = ".!?。！？";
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
            return GlyphKind.Space | GlyphKind.BreakAfter | SentenceEnd(text, at, next);
        if (next >= text.Length || text[next] is ' ' or '\n')
            return GlyphKind.None;
        char following = text[next];
        if (last is '-' or '–' && next - at == 1 && at > 0 && char.IsLetter(text[at - 1]) && char.IsLetter(following))
            return GlyphKind.BreakAfter;
        bool free = (IsIdeograph(last) || IsIdeograph(following))
            && !NeverFirst.Contains(following) && !NeverLast.Contains(last);
        if (!free)
            return GlyphKind.None;
        return StartsPhrase(text, next) ? GlyphKind.BreakAfter | SentenceEnd(text, next, next) : GlyphKind.BreakAfter | GlyphKind.InPhrase;
    }

    /// <summary>A small letter or a number after a full stop means that it stood for an abbreviation.</summary>
    private static GlyphKind SentenceEnd(string text, int end, int next) =>
        end > 0 && next < text.Length && SentenceMarks.Contains(text[end - 1]) && !char.IsLower(text[next]) && !char.IsDigit(text[next])
            ? GlyphKind.EndsSentence
            : GlyphKind.None;

    /// <summary>A phrase starts after punctuation and, in Japanese, where the hiragana of a particle or an ending give way to another script.</summary>
    private static bool StartsPhrase(string text, int at)
    {
        char last = text[at - 1];
        if (EndsPhrase.Contains(last))
            return true;
        if (!IsHiragana(last) || EndsVerbStem.Contains(last) || PolitePrefixes.Contains(last))
            return false;
        int word = PolitePrefixes.Contains(text[at]) ? at + 1 : at;
        return word < text.Length && !IsHiragana(text[word]);
    }

    private static bool IsHiragana(char character) => character is >= '\u3041' and <= '\u309f';

    /// <summary>Kana, Chinese characters and their punctuation; Korean words stay whole.</summary>
    private static bool IsIdeograph(char character) =>
        character is >= '\u3000' and <= '\u30ff' or >= '\u3400' and <= '\u9fff' or >= '\uf900' and <= '\ufaff' or >= '\uff00' and <= '\uffef';
}
